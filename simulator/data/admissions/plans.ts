import { sampleDay } from '../../world/clock'

export interface AdmissionPlan {
  family: 'firstYear' | 'transfer'
  planType: string
  isOpen: boolean
  /**
   * The number of the sign-up round. Only plans for the first year at a school have rounds. Plans for pupils
   * who change schools have none.
   */
  batchNo?: string
}

export const admissionPlans: AdmissionPlan[] = [
  { family: 'firstYear', planType: '0', isOpen: true, batchNo: '1' },
  { family: 'firstYear', planType: '1', isOpen: true, batchNo: '2' },
  { family: 'transfer', planType: '0', isOpen: true },
  { family: 'transfer', planType: '1', isOpen: true },
]

/** For this pupil every plan is already closed, so the parents can no longer sign up. */
export const LATE_PUPIL = 'user-pupil-late'

export const SIGN_UP_CLOSED_MESSAGE = '当前不在报名时间内，请关注后续批次的报名通知。'

export const resultPublicationDay = (): string => sampleDay(22)

export const signUpTermsHtml = (): string => `
<h3 style="text-align:center">江城市民办学校招生报名须知</h3>
<p>各位家长：</p>
<p>欢迎使用江城市民办学校招生报名系统。报名截止时间为 <b style="color:#d61d22">${sampleDay(12)} 17:00</b>，请在此之前完成填报。</p>
<ol>
  <li>报名信息由学生监护人如实填写，<strong>每名学生每批次只能选报一所学校</strong>。</li>
  <li>请提前准备出生医学证明、户口簿、监护人证件及房产证明材料的照片。</li>
  <li>报名人数超过招生计划的，由电脑随机派位录取。</li>
</ol>
<table border="1" cellpadding="6" style="border-collapse:collapse;width:100%">
  <tr><th>阶段</th><th>时间</th></tr>
  <tr><td>信息核准</td><td>${sampleDay(13)} 至 ${sampleDay(16)}</td></tr>
  <tr><td>电脑派位</td><td>${sampleDay(20)}</td></tr>
  <tr><td>结果公布</td><td>${resultPublicationDay()}</td></tr>
</table>
<p>监护人须对所填信息及上传材料的真实性负责，提供虚假信息的，取消录取资格。</p>`
