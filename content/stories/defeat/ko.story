// What a lost fight leads to.

// ---- Somebody still lies there when the band marches on. The price counts heads.
== lying_cart
싸움터 가장자리에 빈 수레를 끄는 남자가 서 있다. 이런 ⁠저녁 냄새는 기가 막히게 맡는다.{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
“저기 누워 있는 사람, 댁네 아니오?” 손가락 끝에 {SelectUnitName("all")}.
+ “데려와 ⁠주시오.”{NeedGold(GetTagCount("$unit_hp0") * 12)} -> lying_cart_paid
+ “외상으로 합시다.” -> lying_cart_owed
+ 그냥 두고 간다{if HasTag("$unit_alive"): ({GetTagCount("$unit_hp0")}명을 영영 잃는다)| (여정이 끝난다)} -> lying_left

== lying_cart_paid
길이 패어서 수레는 천천히 온다. {SelectUnitName("lying")}(이)가 제일 먼저 일어나 앉더니 누가 이겼느냐고 묻는다.{AllReiviveUnit()}

== lying_cart_owed
남자가 수레 옆판에 숫자를 새긴다. 옆판은 숫자투성이다.{AddTag("cart_owed", GetTagCount("$unit_hp0"))}{AllReiviveUnit()}
“찾아가리다.” 남자가 말한다. “다들 찾게 되더군.”

== lying_backs
일어나지 못하는 사람은 아침보다 무겁다. 까닭은 아무도 모른다.{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
오늘은 {SelectUnitName("all")}. “두고 가.” 누가 말한다. 진심은 아니다.
+ if fatigue < fatigueMax: 업고 간다{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_backs_carried
+ if fatigue >= fatigueMax: 끌고서라도 간다 -> lying_dragged
+ 그냥 두고 간다{if HasTag("$unit_alive"): ({GetTagCount("$unit_hp0")}명을 영영 잃는다)| (여정이 끝난다)} -> lying_left

== lying_backs_carried
“걸을 수 있어.” {SelectUnitName("lying")}(이)가 몇 걸음마다 말한다. 저녁에는 정말 걷는다.{AllReiviveUnit()}

== lying_spoon
숟가락에 화약을 조금 얹고 불을 붙여 코 밑에 댄다. 죽은 사람도 깬다고들 한다.{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
아직 그 정도는 아닌 사람: {SelectUnitName("all")}.
+ 숟가락에 불을 붙인다{NeedPowder(GetTagCount("$unit_hp0") * 6)} -> lying_spoon_lit
+ if fatigue < fatigueMax: 업고 간다{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_again_carried
+ if fatigue >= fatigueMax: 끌고서라도 간다 -> lying_dragged
+ 그냥 두고 간다{if HasTag("$unit_alive"): ({GetTagCount("$unit_hp0")}명을 영영 잃는다)| (여정이 끝난다)} -> lying_left

== lying_spoon_lit
펑. {SelectUnitName("lying")}(이)가 벌떡 일어나 숟가락에 경례한다.{AllReiviveUnit()}{PlaySound("ignite_1")}

// Once the others have been told
== lying_again
cycle:
    - 등불이 가려 하지 않는다. 등불을 든 사람이 그러는 것이지만, 그렇게 보인다.
    - 세어 ⁠보니 서 있는 사람이 모자란다. 반대쪽에서부터 다시 센다. 그래도 모자란다.
    - “누가 빠졌지?” 앞에서 누가 묻는다. 아무도 안 빠졌을 수도 있다는 ⁠듯이.
{SelectDeadUnit("all", 0)}뒤에 누워 있는 사람: {SelectUnitName("all")}.
+ if fatigue < fatigueMax: 업고 간다{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_again_carried
+ if fatigue >= fatigueMax: 끌고서라도 간다 -> lying_dragged
+ 그냥 두고 간다{if HasTag("$unit_alive"): ({GetTagCount("$unit_hp0")}명을 영영 잃는다)| (여정이 끝난다)} -> lying_left

== lying_again_carried
cycle:
    - 업은 사람은 숨이 차고, 뒤에 걷는 사람은 발 냄새를 맡는다. 번갈아 한다.{AllReiviveUnit()}
    - 가는 길에 업힌 사람 하나가 코를 곤다. 다행이기도 ⁠하고, 괘씸하기도 ⁠하다.{AllReiviveUnit()}
    - 아무도 말이 없다. 그때 누군가의 등에서 소리가 난다. “여기서 왼쪽.”{AllReiviveUnit()}

== lying_dragged
남은 힘이 없어서 다들 없는 힘을 보탠다. 저녁에는 누가 업었고 누가 업혔는지 알 수 없다.{AllReiviveUnit()}{AllUnitSetHPPercent_NoHeal(0.3)}

== lying_left
cycle:
    - 돌아보지 않는다. 그러면 좀 낫다고들 한다.
    - 누가 망토를 덮어 ⁠주고 온다. 그 사람은 아침까지 떤다.

// ---- The way back from a lost fight. Each in a row is dearer, and the next price is told.
== way_back
if HasTag("TUTORIAL"):
    -> END
else if GetTagCount("lost_in_a_row") > 3 and GetTagCount("$unit_alive") > 1:
    -> way_back_enough
else if fatigue >= fatigueMax and not HasTag("$unit_hp0"):
    -> way_back_out_of_breath
else if GetTagCount("lost_in_a_row") == 3 and HasTag("$unit_alive"):
    -> way_back_warned
else if HasTag("$unit_hp0"):
    -> END
else:
    -> ran_whole

// Nobody lies there.
== ran_whole
cycle:
    - 등불은 뛸 때 쓸모가 없다. 저마다 돌부리나 나무뿌리, 아니면 남의 팔꿈치를 찾아냈다.{AddFatigue(5)}
    - 숨을 돌리고 멍을 세고, 그다음에 자루를 센다. 자루가 하나 모자란다. 그걸 들고 있던 사람은 아무도 없다.{AddPowder(-6)}
    - “버틸 수 있었는데.” 누가 돈주머니를 더듬으며 말한다. 돈은 얼마쯤 거기서 버티고 있다.{AddGold(-6)}

== way_back_out_of_breath
뛸 숨이 남은 사람이 없다. 무거운 것부터 ⁠버린다. 버리고 보니 다 비싼 것이다.{AllUnitSetHPPercent_NoHeal(0.5)}{AddGold(-15)}{AddPowder(-15)}
if GetTagCount("lost_in_a_row") == 3:
    -> way_back_warned

== way_back_warned
다음에 쉴 때 누가 손가락을 꼽는다. 내리 세 번이다.{SelectAliveUnit("enough", 1)}{AddFatigue(5)}
“한 번만 더 이러면 나는 집에 갈 ⁠거야.” {SelectUnitName("enough")}(이)가 말한다.

== way_back_enough
if HasTag("$has_selectunit:enough") and not HasTag("$unit_hp0"):
    이번에는 아무도 소리 내어 세지 않는다.
else:
    이번에는 아무도 소리 내어 세지 않는다.{SelectAliveUnit("enough", 1)}
“봉화 타는 걸 보고 싶었는데.” {SelectUnitName("enough")}(이)가 짐을 내려놓는다. “편지해 줘.”
+ 작별 인사를 한다 -> way_back_home
+ “한 번만 더.”{NeedGold(GetTagCount("lost_in_a_row") * 10)} -> way_back_paid

== way_back_home
{SelectUnitName("enough")}(은)는 숟가락만 챙겨 ⁠간다. 첫 모퉁이에서 손을 흔든다. 다들 조금 오래 마주 흔든다.{SelectUnit_Delete_exit("enough")}
집으로 가는 길을 보는 사람이 또 있다.

== way_back_paid
“이번까지만이야.” {SelectUnitName("enough")}(이)가 금화를 왼쪽 장화에 넣는다.

// ---- Who has lost is taken in, where song_lost doesn't wait.
== taken_in_soup
random:
    - 문간에 여자가 국자를 들고 서 있다. “이긴 사람들 주려고 끓였는데.” 여자가 말한다. “안 지나가네요.”
    - 집 앞에서 여자가 너무 큰 솥을 젓고 있다. “승전 잔치에 쓰려던 건데.” 여자가 말한다. “아직 아무도 안 왔어요.”
    - 여자가 길가에 상을 차려 놓았다. 상보까지 깔았다. “이긴 사람들 ⁠거예요. 가슴이 벅차서 못 먹겠대요.”
+ 먹는다 -> taken_in_soup_eat
+ 잔다 -> taken_in_soup_sleep

== taken_in_soup_eat
if not HasTag("$unit_alive"):
    -> taken_in_soup_nobody
평범한 국이다. 이긴 사람들은 조금 더 시끄럽게 먹을 뿐이다.{HealAllUnit(0.4)}{AddFatigue(-10)}{PlaySound("soup")}

== taken_in_soup_nobody
일어나 앉을 사람이 없다. 여자가 그릇을 땅에 놓고 기다린다.{SelectDeadUnit("salt", 1)}
+ 같이 기다린다 -> taken_in_soup_salt

== taken_in_soup_salt
“싱거워.” {SelectUnitName("salt")}(이)가 말하고 일어나 앉는다.{SelectUnit_Reivie("salt")}{PlaySound("soup")}

== taken_in_soup_sleep
잠자리까지 봐 ⁠두었다. 진 사람이 누워도 똑같이 푹신하다.{AddFatigue(-20)}

== taken_in_game
if GetChapter() == 2 and HasTag("$playedencounter:black_pines_start"):
    소나무 밑에서 숯장이 집 아이 둘이 솔방울로 전쟁놀이를 한다. 이긴 쪽은 벌써 정했다. 져 줄 군대가 없다.
else:
    길가에서 아이 둘이 전쟁놀이를 한다. 이긴 쪽은 벌써 정했다. 져 줄 군대가 없다.
+ 져 준다 -> taken_in_game_lose
+ 이기는 법을 가르친다 -> taken_in_game_win

== taken_in_game_lose
하나씩 쓰러져 준다. 바닥은 푹신하고, 저녁 먹을 때까지 아무도 일어나면 안 된다.{AddFatigue(-12)}{HealAllUnit(0.2)}

== taken_in_game_win
돌멩이를 병사 삼아 설명한다. 반쯤 하다가 어디서 틀렸는지 알게 된다. 아이들이 잘 들었다며 물약 한 병을 준다.{AddPotion(1)}

== taken_in_barn
~ RequestNextEncounter("taken_in_barn_road")
cycle:
    - 누가 헛간을 열어 두고 불까지 켜 놓았다. 짚 위에는 역시 싸움에 진 사람들이 누워 있다. 합치니 꽤 된다.{AddBattleSlot("swordman", 2)}
    - 울타리 문에 판자가 걸려 있다. ‘다음에 지는 분께.’ 안에는 짚과 ⁠가득한 물동이, 그리고 역시 잠이 안 오는 늙은 고참병이 있다.
    - 묻기도 전에 농부가 건초 다락을 가리킨다. 아침에 보니 아들과 함께 쇠스랑을 한 자루씩 들고 서 있다. 져 본 ⁠적이 없단다.{AddBattleSlot("people", 2)}
{AddFatigue(-12)}{HealAllUnit(0.3)}{SelectSite_AbleMove("wild", "folk_king,spoken_for")}{SelectSite_SetCount(1)}

== taken_in_barn_road
if GetSelectSiteCount() == 0:
    -> END
아무도 기다리지 않는 길도 한 토막 안단다.{ViewMap(true)}{ChangeSite("site_camp", 1)}{AddLabel("spoken_for")}{HighlightSite(true)}{MoveMapCameraAutoMoveTime()}

// The man with the cart comes for what he was promised.
== cart_bill
길모퉁이에 그 수레 주인이 서 있다. 우리 숫자도 가져왔다.
+ 갚는다{NeedGold(GetTagCount("cart_owed") * 18)} -> cart_bill_paid
+ 하루 동안 수레를 끈다{NeedFatigue(20)} -> cart_bill_pulled
+ “무슨 ⁠숫자요?” -> cart_bill_denied

== cart_bill_paid
남자가 소매로 숫자를 문지른다. 아직 읽을 수는 있다. 아는 사람 눈에만.

== cart_bill_pulled
남자는 짐칸에 앉아 ⁠간다. 거기서 길을 보기는 처음이란다. “구덩이 조심하시오.”

== cart_bill_denied
남자는 실어 ⁠온 얼굴을 하나하나 본다. 아무 말도 하지 않는다.{AddTag("cruel", 1)}
if GetBattleSlot("people") > 0:
    아침에 보니, 따라오던 이들 몇이 그 수레를 따라갔다.{RemoveBattleSlot_exit("people", 2)}
else:
    그러고는 빈 수레를 끌고 지나간다. 길이 패어서 아주 천천히.

// ---- Driven back by a lord. Before each of them burns a fire for those who try again; who was driven back twice is
// offered another way.
== turned_bridge_king
if GetTagCount("$playedencounter:turned_bridge_king") > 1:
    -> turned_bridge_king_again
“또 오시오.” 약탈자의 왕이 등 뒤에서 외친다. “열다섯 ⁠닢.”
마지막 모퉁이를 돌자 모닥불이 있다. 왕한테서 돌아온 사람들이 쬐는 불이다.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    누가 허리의 물약병을 두드려 본다. “아직 가득하군.”
else if arrow_fire + arrow_thunder > 0:
    누가 화약 단 화살을 만져 본다. “아직 차갑군.”
else:
    누가 자리를 내준다.

== turned_bridge_king_again
“또 오셨군.” 약탈자의 왕이 받아 적게 ⁠한다. “단골한테는 외상도 주오.”{SelectAliveUnit("pledge", 1)}
왕이 우리를 죽 훑어본다. “다 갚을 때까지 {SelectUnitName("pledge")}(은)는 여기 두고 가시오.”
+ 모닥불로 돌아간다 -> turned_bridge_king_fire
+ if GetTagCount("$unit_alive") > 1: 서명하고 한 사람을 맡긴다 -> turned_bridge_king_owed

== turned_bridge_king_fire
앉았던 자리가 아직 따뜻하다. 어땠느냐고 묻는 사람은 없다.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_bridge_king_owed
~ RequestNextEncounter("ash_moor_end_owed")
머릿수, 널빤지, 닳는 값. 하나하나 서명한다. 왕은 입술을 움직이며 두 번 읽는다.{SelectUnit_Delete_exit("pledge")}{OnTag("bridge_owed")}{PlaySound("quill")}
“이제 꼭 다시 와야겠군.” 왕이 저녁상을 내오게 ⁠한다. 그것도 장부에 적는다.{HealAllUnit(0.4)}

== bridge_bill
석판을 든 아이가 사흘째 뒤를 쫓아왔다. “다리요.” 숨이 넘어간다. “쉰 ⁠닢이요. 신발도 다 닳았어요.”
+ 다리 값을 낸다{NeedGold(50)} -> bridge_bill_paid
+ “하루 더 적어 ⁠둬라.”(피로 25%) -> bridge_bill_more

== bridge_bill_paid
아이는 금화를 하나하나 깨물어 ⁠보고 한 닢을 돌려준다. 물러서 안 된단다. “이런 ⁠거 받아 ⁠가면 또 보내요.”{AddGold(1)}
if SelectUnitCount("pledge") > 0:
    그러고는 휘파람을 분다. {SelectUnitName("pledge")}(이)가 영수증을 들고 모퉁이를 돌아온다.{AddUnit(GetSelectUnitID("pledge", 0))}

== bridge_bill_more
아이는 적는다. 아침에 보니 아이가 없다. 우리 장화도 없다. 아이 신발 한 켤레만 얌전히 놓여 있다.{AddFatigue(25)}

== turned_forest_mistress
if GetTagCount("$playedencounter:turned_forest_mistress") > 1:
    -> turned_forest_mistress_again
아무도 쫓아오지 않는다. 소나무 숲에서는 그게 더 무섭다.
나무가 성긴 곳에 모닥불이 타고 있다. 모두 불을 등지고 앉아 있다.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    누가 허리의 물약병을 두드려 본다. “아직 가득하군.”
else if arrow_fire + arrow_thunder > 0:
    누가 화약 단 화살을 만져 본다. “아직 차갑군.”

== turned_forest_mistress_again
바로 앞 나무에 칼이 꽂힌다. 그 밑에 방금 새긴 글씨가 있다. ‘다른 사람은 가도 좋다. 콧노래는 남아라.’{SelectAliveUnit("hums", GetTagCount("bridge_owed") + 1)}
if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1:
    모두 {SelectUnitName("hums")} 쪽을 본다.
else:
    생각해 ⁠보니 다들 콧노래를 부른다.
+ 모닥불로 돌아간다 -> turned_forest_mistress_fire
+ if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1: 작별 인사를 한다 -> turned_forest_mistress_hums

== turned_forest_mistress_fire
불을 등지고 앉는다. 앉아 ⁠보니 까닭을 알겠다.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_forest_mistress_hums
~ RequestNextEncounter("black_pines_end_passed")
“난 콧노래 안 부르는데.” 누가 말한다. {SelectUnitName("hums")}에게 담요를 남기고, 화약은 챙겨 ⁠간다.{AddPowder(30)}{SelectUnit_Delete_exit("hums")}{OnTag("pines_hums")}
그 소리는 오래도록 들린다. 칼은 날아오지 않는다. 이 숲에서 처음으로 잠이 온다.{HealAllUnit(0.4)}{AddFatigue(-15)}

== turned_village_mistress
if GetTagCount("$playedencounter:turned_village_mistress") > 1:
    -> turned_village_mistress_again
“나가는 것도 한 번이야.” 칼의 여주인이 우리 소매에 분필로 줄을 하나 긋는다.
집 없는 지하실에 모닥불이 타고 있다. 거기 앉은 사람은 모두 줄이 하나씩 있다.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    누가 허리의 물약병을 두드려 본다. “아직 가득하군.”
else if arrow_fire + arrow_thunder > 0:
    누가 화약 단 화살을 만져 본다. “아직 차갑군.”

== turned_village_mistress_again
“줄이 또 하나. 너희를 따라온 사람들은 문이 없지. 나는 수백 짝이 있고. 너희는 주머니에 든 것만 두면 보내 줄게.”
if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1 and (HasTag("bridge_owed") or GetBattleSlot("people") + GetBattleSlot("swordman") < 2):
    {SelectAliveUnit("door", GetTagCount("bridge_owed") + 1)}{SelectUnitName("door")}도 거기에 넣어 센다.
+ 모닥불로 돌아간다 -> turned_village_mistress_fire
+ if not HasTag("bridge_owed") and GetBattleSlot("people") + GetBattleSlot("swordman") > 1: 따라온 이들에게 문을 준다 -> turned_village_mistress_doors
+ if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1 and (HasTag("bridge_owed") or GetBattleSlot("people") + GetBattleSlot("swordman") < 2): 문을 갖게 해 준다 -> turned_village_mistress_doors
+ 주머니를 비운다{NeedGold(40 + GetTagCount("bridge_owed") * 80)} -> turned_village_mistress_purse

== turned_village_mistress_fire
지하실에서는 우리 국을 데워 놓고 있었다. 올 줄 알았던 것이다.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_village_mistress_doors
~ RequestNextEncounter("low_villages_end_shut")
저마다 문 한 짝과 세워 ⁠둘 자리를 얻는다. 그러고는 문을 닫는다. 예의 바르게, 조용히.{HealAllUnit(0.4)}{SelectUnit_Delete_exit("door")}{RemoveBattleSlot_exit("people", GetBattleSlot("people"))}{RemoveBattleSlot_exit("swordman", GetBattleSlot("swordman"))}

== turned_village_mistress_purse
~ RequestNextEncounter("low_villages_end_shut")
여주인은 금화를 한 닢씩 적고 화약을 저울에 단다. 부하들이 수레를 치운다. “몇 번?” 벌써 다음 사람에게 묻는다.{HealAllUnit(0.4)}{AddPowder(0 - GetPowder())}

== turned_gate
if GetTagCount("$playedencounter:turned_gate") > 1:
    -> turned_gate_again
성문은 열리지 않는다. 성벽 위에서 누가 창문까지 닫는다.
그 아래에 다시 해 ⁠보려는 사람들의 모닥불이 있다. 이 길에서 가장 오래된 불이다.{SelectSite_EndSite(2)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    누가 허리의 물약병을 두드려 본다. “아직 가득하군.”
else if arrow_fire + arrow_thunder > 0:
    누가 화약 단 화살을 만져 본다. “아직 차갑군.”

== turned_gate_again
모닥불 옆 성벽에서 물이 흘러나온다. 설거지 냄새가 난다.{SelectRelic("drain", 1)}
if HasTag("$reliccount"):
    그 뒤가 부엌이었다. 하수구는 마른 요리사 한 사람 폭이다. {SelectRelicName("drain")}(은)는 그보다 넓다.
else if powder > 15:
    그 뒤가 부엌이었다. 하수구는 마른 요리사라면 지나간다. 화약은 싫어할 것이다.
else:
    하수구는 마른 요리사라면 지나간다. {SelectAliveUnit("below", 1)}{SelectUnitName("below")}(은)는 못 지나간다.
+ 모닥불로 돌아간다 -> turned_gate_fire
+ if HasTag("$reliccount") or powder > 15 or GetTagCount("$unit_alive") > 1: 하수구로 기어오른다 -> turned_gate_drain

== turned_gate_fire
이제 불가의 사람들을 다 안다. 발 냄새까지 안다.{SelectSite_EndSite(2)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_gate_drain
if SelectRelicCount("drain") > 0:
    밀고, 당기고, 부탁도 해 본다. {SelectRelicName("drain")}(은)는 밖에 남는다.{SelectRelic_Remove("drain")}{AddFatigue(15)}
else if powder > 15:
    그 안에서는 비가 밑에서 온다. 화약통에 든 것은 이제 국이다.{AddPowder(0 - GetPowder())}{AddFatigue(15)}
else:
    {SelectUnitName("below")}(은)는 마지막 사람이 들어갈 때까지 밑에서 불을 비춰 ⁠주고, 거기 남는다.{SelectUnit_Delete_exit("below")}{AddFatigue(15)}
그러고는 부엌에 서 있다. 솥에 아직 먹을 것이 있다. 성벽 안쪽에 천막을 친다. 바깥쪽에서는 우리를 기다린다.{HealAllUnit(0.4)}

// ---- The second fire
== second_fire_arrows
if GetTagCount("fire_arrows") >= GetTagCount("$fail") + GetTagCount("$fail"):
    -> second_fire_arrows_none
cycle:
    - 화살 자루를 멘 노인이 내내 뒤에 있었다. “거의 다 참 높이도 쐈더군.”
    - “댁네 것은 따로 모아 ⁠뒀소.” 자루를 멘 노인이 말한다. “이제 길을 아는 놈들이오.”
    - 노인이 자루를 흔든다. 자루도 한 번 흔들린다. 혼자서.
+ 화살 세 대{NeedGold(15)} -> second_fire_arrows_three
+ 화약 주고 세 대{NeedPowder(12)} -> second_fire_arrows_three
+ 불가로 돌아간다 -> END

== second_fire_arrows_three
노인이 깃을 쓸어 준다. “이놈들도 다시 가 ⁠보고 싶어 하오.”{AddArrow(3)}{AddTag("fire_arrows", 1)}

== second_fire_arrows_none
자루가 홀쭉하다. “나머지는 아직 저 위에 있소.” 노인이 말한다. “좀 낮게 쏘면 주워 ⁠오리다.”

// Who sits there knows what it was that threw him back. One sleep for each lost fight.
== second_fire_sit
if GetChapter() == 1:
    if GetTagCount("$playedencounter:turned_bridge_king") > 1:
        “또 왔구려.” 팔을 싸맨 남자가 다른 팔도 싸매고 있다. “이번에는 너무 일찍 들었소. 도끼가 코앞에 왔을 때요.”
    else:
        “그놈은 먼저 숨을 들이쉬오.” 팔을 싸맨 남자가 말한다. “그다음이 도끼고, 그때 방패요. 나는 거꾸로 했소.”
else if GetChapter() == 2:
    if GetTagCount("$playedencounter:turned_forest_mistress") + GetTagCount("$playedencounter:turned_village_mistress") > 1:
        여자가 바늘을 건넨다. 망토에 구멍이 늘었다. “팔을 벌릴 때가 아니더라고요. 칼이 날아올 때예요.”
    else:
        “그 여자는 두 팔을 벌려요.” 망토에 작은 구멍이 가득한 여자가 말한다. “반가워하는 줄 알죠. 그다음이 방패예요.”
else:
    if GetTagCount("$playedencounter:turned_gate") > 1:
        “둘째 줄은 아직 있소.” 늙은 병사가 말한다. “가서 ⁠보고 왔소.”
    else:
        “첫 줄 뒤에 둘째 줄이 있소.” 늙은 병사가 말한다. “나는 둘째 줄에 쓸 것이 없었소.”
if GetTagCount("fire_slept") < GetTagCount("$fail"):
    + 불을 키우고 잔다{NeedPowder(10)} -> second_fire_sit_warm
    + 첫 불침번을 선다 -> second_fire_sit_watch
    + 불가로 돌아간다 -> END

== second_fire_sit_warm
불길이 집채만큼 솟는다. 그러고는 다들 잔다. 발은 따뜻하고, 눈썹은 없다.{HealAllUnit(0.7)}{AddFatigue(-25)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}

== second_fire_sit_watch
어둠을 바라본다. 그러다 어느새, 모르는 사람이 우리 모두에게 담요를 덮어 준다.{HealAllUnit(0.4)}{AddFatigue(-12)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}
