// What lies beside any road: warm ash, small shrines, old mines.

// Left at the mill.
== camp_sleeper
한 남자가 모자로 얼굴을 덮고 따뜻한 재 속에서 잔다. “방앗간에서 왼쪽.” 잠꼬대를 하며 발을 움직인다.
옆의 석판에 적혀 있다. ‘깨우지 마시오. 집에 가는 중임.’
+ 소곤거린다 -> camp_sleeper_quiet
+ 등불을 돋운다{NeedPowder(8)} -> camp_sleeper_light
+ 깨운다 -> camp_sleeper_dark

== camp_sleeper_quiet
저녁 내내 다들 소곤거린다. 싸우는 사람도, 노래하는 사람도, 얼마나 남았느냐고 묻는 사람도 없다.
“거의 다 왔어.” 한밤중에 남자가 말한다. 이렇게 푹 잔 것은 몇 주 만이다.{AddFatigue(-24)}

== camp_sleeper_light
“불을 켜 두고 기다렸네.” 발이 빨라진다. 이윽고 멎더니, 신발의 흙을 턴다.{PlaySound("lantern_lit")}
남자가 일어나 담요를 갠다. “이제 길을 알겠소.” 우리와 같은 길이다.{AddBattleSlot("people", 1)}{AddFatigue(-14)}

== camp_sleeper_dark
남자가 일어나 앉아 이쪽을 한참 본다. “문고리를 잡았는데.”
그러고는 도로 누워, 처음부터 다시 걷는다.{AddFatigue(-8)}

// It keeps going until enough people come.
== camp_fence
아이가 불씨 둘레에 줄을 쳐 놓았다. “발 하나에 동전 한 닢이에요. 장화는 벗어 ⁠주세요. 세야 되거든요.”
+ 발값을 낸다{NeedGold(5)} -> camp_fence_paid
+ 줄 밖에 있는다 -> camp_fence_outside
+ “모아서 뭐 하게?” -> camp_fence_wood

== camp_fence_wood
“장작 사요. 불 때려고요.” 셈은 다 해 ⁠두었다. 사람이 많이 오면 불을 지킬 수 있다. 사람이 많이 올 때까지.
+ 발값을 낸다{NeedGold(5)} -> camp_fence_paid
+ 장작을 해다 준다{NeedFatigue(6)} -> camp_fence_pile
+ 줄 밖에 있는다 -> camp_fence_outside

== camp_fence_paid
아이가 세고, 다시 센다. 홀수다.{PlaySound("coins_wood")}
늘어앉은 얼굴을 쭉 훑어본다. 예의 바른 아이라 묻지는 않는다.{AddFatigue(-26)}

== camp_fence_outside
줄 밖도 따뜻하다. 몸을 기울이면 그렇다. 모두 기울인다.
새벽녘에 누가 너무 기울인다. 코 하나 값이 더 나간다.{AddGold(-1)}{AddFatigue(-14)}

== camp_fence_pile
아이가 장작더미를 한 바퀴 돌고 셈을 다시 한다. 꼬박 일주일. 아무도 안 와도.
그러더니 줄을 풀고 불가에 앉는다. 앉아 ⁠보는 것은 처음이다.{AddFatigue(-24)}{AddTag("kind", 1)}

// Everybody wants to.
== camp_log
불가에 앉기 좋은 통나무가 있다. 누가 새겨 놓았다. ‘태우지 마시오. 다들 태우고 싶어 합니다.’
+ 앉는다 -> camp_log_seat
+ 태운다 -> camp_log_burnt
+ 나머지를 읽는다 -> camp_log_names

== camp_log_seat
바싹 붙으면 모두 앉을 수 있다. 바싹 붙으니 시린 옆구리가 없다.
왜 아직 남아 있는지 알겠다.{AddFatigue(-20)}

== camp_log_burnt
밤새 탄다. 튀는 소리 하나 없다. 몇 해는 말랐을 것이다.{AddFatigue(-28)}{AddTag("cruel", 1)}
아침은 서서 ⁠먹는다. 무거운 짐을 진 사람이 길을 걸어와 무언가를 찾는다. 그러고는 이쪽을 본다.

== camp_log_names
그 밑에는 태우지 않은 사람들이 줄줄이 적혀 있다. 중간쯤에 반듯한 글씨. ‘일곱 사람. 등 일곱이 시렸음.’
+ 그 밑에 이름을 새긴다 -> camp_log_signed
+ 태운다 -> camp_log_burnt

== camp_log_signed
추운 밤이다. 이렇게 좋은 사람들과 ⁠보내는 추운 밤은 드물다.{AddFatigue(-14)}{HealAllUnit(0.2)}

// A pity about the beans.
== camp_bowls
불가에 국이 가득한 그릇이 둘러 있다. 꼭 사람 수만큼이다. 그릇마다 이름 적힌 쪽지가 놓여 있다.
우리 이름은 아니다.
+ 앉아서 ⁠먹는다 -> camp_bowls_eaten
+ 쪽지를 뒤집어 본다 -> camp_bowls_back
+ if GetAbleAddBattleSlot("swordman") > 1: 그 사람들을 기다린다{NeedFatigue(14)} -> camp_bowls_waited

== camp_bowls_back
‘자정까지 안 오면 드세요. 콩이 아까우니까.’
자정은 지났다. 요즘은 거의 늘 지나 있다.
+ 앉아서 ⁠먹는다 -> camp_bowls_eaten
+ if GetAbleAddBattleSlot("swordman") > 1: 그 사람들을 기다린다{NeedFatigue(14)} -> camp_bowls_waited

== camp_bowls_eaten
하룻저녁 그 이름으로 서로 부른다. ‘안젤름 영감’ 자리에 앉은 사람은 방석을 받고, 홍수 이야기를 해야 한다.{AddFatigue(-16)}{HealAllUnit(0.15)}{PlaySound("spoon")}
한 사람은 그 이름을 계속 써도 되느냐고 묻는다.

== camp_bowls_waited
새벽녘에 두 사람이 돌아온다. 아직 가득한 그릇들을 보고, 그 앞에 손을 무릎에 얹고 앉은 우리를 본다.
“더 있었소.” 한 사람이 쪽지를 주머니에 넣는다. 둘은 같이 먹고, 같이 길을 나선다.{HealAllUnit(0.15)}{AddBattleSlot("swordman", 2)}

// They are warm. For a goose that is enough.
== camp_goose
거위가 남은 불씨를 품고 있다. 알을 품듯이. 아홉 개가 발갛다.{SelectAliveUnit("goose", 1)}
따뜻하다. 거위가 희망을 품기에는 그거면 된다.
+ 둘레에 같이 눕는다 -> camp_goose_round
+ if HasTag("$unit_alive"): “{SelectUnitName("goose")}, 좀 들어내 봐.” -> camp_goose_lifted
+ 저녁으로 거위를 먹는다 -> camp_goose_supper

== camp_goose_round
거위가 한 사람씩 훑어보고 날개를 조금 비켜 준다. 이 길에서 제일 따뜻한 자리다.{AddFatigue(-24)}
아침에 보니 불씨 하나가 ⁠갈라져 있다. 거위가 이쪽을 본다. 우리도 책임이 있다는 ⁠듯이.

== camp_goose_lifted
세 번 만에 된다. 모두 불가에 둘러앉는다. 거위는 밤새 뒤에 서서 센다.{SelectUnit_Damage("goose", 0.1)}{AddFatigue(-32)}{CheckAndViewUnitAbility(GetSelectUnitID("goose", 0))}

== camp_goose_supper
금방 익는다. 벌써 불 위에 앉아 있었으니까.{HealAllUnit(0.35)}{AddTag("cruel", 1)}
한밤중에 보니 불씨가 식었다. 아홉 개 다.

// Nobody wanted to be the first.
== camp_cards
불가에 노름판이 벌어져 있다. 엎어 놓은 패가 넷, 가운데에 판돈. 재는 따뜻한데 아무도 없다.
+ 판돈을 챙긴다 -> camp_cards_money
+ 패를 들춰 본다 -> camp_cards_bad
+ 조금 떨어져 앉는다 -> camp_cards_off

== camp_cards_bad
네 패가 다 형편없다. 그래서 아무도 먼저 보이려 하지 않았다.
한 사람씩, 장작을 하러 ⁠간 모양이다.
+ 판돈을 챙긴다 -> camp_cards_money
+ 패를 새로 돌린다{NeedGold(6)} -> camp_cards_dealt
+ 조금 떨어져 앉는다 -> camp_cards_off

== camp_cards_money
막 다 셌을 때 네 사내가 장작을 안고 돌아온다. “누가 땄소?” 한 사람이 묻는다.{PlaySound("coins_wood")}
“우리요.” 넷이 한꺼번에 숨을 내쉰다.{AddGold(10)}{AddFatigue(-10)}

== camp_cards_dealt
빈자리 넷을 상대로 친다. 왼쪽 빈자리가 판마다 이긴다. 돈은 그 앞으로 밀어 놓는다. 그게 도리다.
아침에 보니 돈이 없다. 불가에 장작이 네 아름 놓여 있다.{AddFatigue(-32)}

== camp_cards_off
조용한 밤이다. 가끔 누가 그쪽을 건너다본다. 그새 한 장 냈나 하고.{AddFatigue(-20)}
어느새 패가 다섯이다. 누가 돌렸는지는 아무도 못 봤다. 우리 패도 형편없다.

// One tub.
== camp_bath
불씨 옆에 목욕통이 있다. 가득하고, 김이 난다. 이런 것을 재미로 여기까지 지고 오는 사람은 없다.{SelectAliveUnit("bath", 1)}
통은 하나고 사람은 여럿이다.
+ if HasTag("$unit_alive"): “{SelectUnitName("bath")}부터.” -> camp_bath_turns
+ 다 같이 들어간다 -> camp_bath_all
+ 빨래만 한다 -> camp_bath_washing

== camp_bath_turns
첫 사람은 목욕물에 들어간다. 마지막 사람은 국에 들어간다.{SelectUnit_AddHP("bath", 0.5)}{AddFatigue(-18)}{PlaySound("soup")}{CheckAndViewUnitAbility(GetSelectUnitID("bath", 0))}
그 사이 어디쯤부터 물 좋다는 말이 없어진다.

== camp_bath_all
다 들어간다. 아무도 숨을 들이쉬지 않으면.
그러다 누가 웃는다. 통이 터지고 불이 꺼진다. 캄캄한 데 뜨끈하고 시커멓게 누워 있다. 마지막 사람이 웃음을 그치기까지 한 시간이 걸린다.{AddFatigue(-22)}

== camp_bath_washing
담요를 두르고 불가에 앉는다. 늙은 왕들 같다.{AddFatigue(-14)}
통 바닥에 금화 아홉 닢, 골무 하나, 이 하나. 주머니 비우기를 잊은 사람이 우리가 처음은 아니다.{AddGold(9)}

// Six are worn smooth.
== camp_stones
묵은 불자리에 돌 일곱 개가 둘러 있다. 여섯은 반질반질하다. 일곱째는 첫날처럼 거칠다.
if HasTag("$or($unit_alive:unit_captain;$unit_alive:unit_captain_back)"):
    마라가 그 옆에 선다. 마라는 늘 서 있다.
+ 거친 돌에 앉는다 -> camp_stones_sat
+ 돌을 뒤집어 본다{NeedFatigue(3)} -> camp_stones_rolled
+ 비워 둔다 -> camp_stones_free

== camp_stones_sat
앉기 나쁜 돌이다. 하지만 나머지 돌이 다 보이는 자리는 여기뿐이다. 그 뒤의 길까지 보인다.
한 시간 뒤에는 일어선다. 그래야 더 잘 보인다.{AddFatigue(-16)}{HealAllUnit(0.25)}

== camp_stones_rolled
밑에 여섯 사람이 저마다 제 글씨로 새겨 놓았다. ‘대장, 좀 앉으세요.’
그 밑에 반듯한 글씨. ‘내일.’{AddFatigue(-24)}

== camp_stones_free
여섯 돌에 끼어 앉는다. 일곱째를 두고 누가 뭐라고 한 것도 아니다.
아침에 보니 돌마다 서리가 앉았다. 하나만 빼고.{AddFatigue(-20)}{HealAllUnit(0.1)}

// How small is it?
== shrine_small
작은 일만 맡는 성자가 사는 곳이다. 돌에 목록이 있다. 단추, 딸꾹질, 젖니. ‘더 큰 것은 사양함.’
+ 발이 마르기를 빈다 -> shrine_small_feet
+ 봉화가 켜지기를 빈다 -> shrine_small_beacon
+ if HasTag("$unit_hp0"): 쓰러진 사람을 부탁한다 -> shrine_small_fallen

== shrine_small_feet
저녁이 되니 다들 한쪽 발이 보송하다. 왼발이다.{AddFatigue(-28)}{AddTag("shrine", 1)}
두 쪽이면 큰일인가 보다.

== shrine_small_beacon
작은 지붕 밑이 아주 조용해진다. 엄지를 들어 재 본다. 여기서 ⁠보면 봉화는 너무 작아서 아예 보이지 않는다.{HealAllUnit(0.3)}{AddTag("shrine", 1)}
돌아보니 돌에 한 마디가 늘었다. 돌가루가 아직 떨어지고 있다.

== shrine_small_fallen
“그런데 키가 좀 큰데.” 누가 속삭인다. 들것을 돌 앞에 내려놓는다. 누워 있으니 별로 티가 안 난다.
성자도 그렇게 본 모양이다.{AllReiviveUnit()}{AddTag("shrine", 1)}

// They are still cheap.
== shrine_advance
여자가 남편을 위해 초를 켠다. 남편은 옆에 서서 사과를 먹는다.
“안 죽었어요.” 여자가 말한다. “그런데 초는 지금이 싸거든요.”
+ 사람 수대로 켠다{NeedGold(8)} -> shrine_advance_each
+ 남편에게 기분을 묻는다 -> shrine_advance_husband
+ “그쪽 초는 누가 켜오?” -> shrine_advance_hers

== shrine_advance_each
초가 나란히 탄다. 그러다 하나가 꺼진다. 다들 서로를 본다.{PlaySound("lantern_out")}
“바람이에요.” 여자가 제 초로 다시 붙여 준다. “이번 건 안 쳐요.”{AddFatigue(-10)}{HealAllUnit(0.35)}{AddTag("shrine", 1)}

== shrine_advance_husband
“챙겨 ⁠주니 좋지요.” 여자가 남편 외투의 부스러기를 털고, 깃을 바로잡고, 초도 바로 세운다.
남편에게는 사과가 하나 더 있다. 가는 길에 먹으라고 준다.{HealAllUnit(0.15)}{AddTag("shrine", 1)}

== shrine_advance_hers
여자는 그런 ⁠생각을 해 본 ⁠적이 없다. 남편을 본다.
남편이 사과를 내려놓고 초를 든다. 세 번 만에 붙고, 소매에 촛농이 떨어진다. 여자는 그가 집이라도 짓는 것처럼 지켜본다.{AddFatigue(-12)}{AddTag("shrine", 1)}{AddTag("kind", 1)}

// He looks as bright as he can.
== shrine_stand_in
작은 지붕 밑에 불빛은 없고, 얼굴을 아주 깨끗이 씻은 아이가 있다. “제가 대신이에요. 기름 생길 때까지요.”
사람들이 그 앞에 자두를 놓고 갔다.
+ 남들처럼 절한다 -> shrine_stand_in_bow
+ 진짜 불을 켠다{NeedPowder(8)} -> shrine_stand_in_real
+ 자두를 몇 개 집는다 -> shrine_stand_in_plums

== shrine_stand_in_bow
아이가 허리를 펴고 있는 힘껏 환한 얼굴을 한다.
다음 굽이에서 돌아본다. 꽤 잘 보인다. 그럴 줄은 몰랐다.{AddFatigue(-10)}{HealAllUnit(0.1)}{AddTag("shrine", 1)}

== shrine_stand_in_real
아이가 불을 보고 눈을 깜박인다. “그럼 전 뭐 해요?” 집에 가도 된다고 ⁠말해 준다.{PlaySound("lantern_lit")}
아이가 뛰어간다. 자두를 가지러 돌아와 반을 나눠 ⁠주고, 또 뛰어간다.{AddFatigue(-10)}{HealAllUnit(0.35)}{AddTag("shrine", 1)}{AddTag("kind", 1)}

== shrine_stand_in_plums
아이는 아무 말도 하지 않는다. 조금 어두워질 뿐이다.{HealAllUnit(0.15)}{AddTag("cruel", 1)}

// What people leave behind.
== shrine_jars
사람들이 떼어 놓고 싶은 것을 단지에 담아 이 사당 선반에 두고 간다. ‘물 무서움.’ ‘거위 무서움.’ ‘어둠 무서움’은 마흔 개다.
+ 우리 것도 두고 간다 -> shrine_jars_left
+ 거위 단지를 연다 -> shrine_jars_geese
+ 단지 뒤를 본다 -> shrine_jars_behind

== shrine_jars_left
저마다 단지에 속삭이고 뚜껑을 묶는다. 그 뒤로는 아이들처럼 노래하며 걷는다.{AddFatigue(-34)}{AddTag("shrine", 1)}
첫 도랑에 가서야 그것이 어디에 쓰는 것이었는지 안다.{DamageMulAllUnit(0.08)}

== shrine_jars_geese
한동안 아무 일도 없다. 그러다 울타리에 허연 것이 보인다. 정신을 차리니 다들 한참을 뛰었다.{AddFatigue(5)}
셔츠였다. 가지러 돌아간다. 주머니에 돈이 있다.{AddGold(16)}

== shrine_jars_behind
맨 뒤에 먼지 앉은 작은 병이 있다. 꼬리표에 적혀 있다. ‘용기. 집에 가 ⁠보니 또 있었음.’{AddPotion(1)}{AddTag("shrine", 1)}

// The second one has been widened, twice.
== shrine_slots
사당에 구멍이 둘 있다. 하나는 감사, 하나는 불만. 불만 쪽은 두 번 넓혔다.
+ 감사를 넣는다{NeedGold(5)} -> shrine_slots_thanks
+ 어둡다고 불평한다 -> shrine_slots_dark
+ 뒤로 돌아가 본다 -> shrine_slots_back

== shrine_slots_thanks
동전이 한참 떨어진다. 그러고는 조용하다. 누가 안경을 찾는 것처럼.
구멍에서 손이 하나 나와 더듬더듬 이쪽 손을 찾는다. 악수가 하고 싶었을 뿐이다.{AddFatigue(-8)}{HealAllUnit(0.3)}{AddTag("shrine", 1)}

== shrine_slots_dark
한참 뒤 쪽지가 나온다. 잉크가 아직 마르지 않았다. ‘저희도 알고 있습니다.’{PlaySound("page")}
그게 다다. 생각보다 힘이 된다.{AddFatigue(-28)}{AddTag("shrine", 1)}

== shrine_slots_back
뒤에 할머니가 앉아 있다. 팔꿈치까지 잉크투성이다. “난 답장만 써.”
깃펜을 깎아 준다. 할머니는 돈 없는 사람들이 넣고 간 것을 준다.{AddPotion(1)}{AddTag("shrine", 1)}

// There is always one by the door.
== trade_keg
if gold < 18 or GetTagCount("$visitsite") == GetTagCount("keg_at"):
    -> END
{AddTag("keg_at", GetTagCount("$visitsite") - GetTagCount("keg_at"))}
cycle:
    - 막 떠나려는데 작은 화약통이 굴러와 장화에 닿는다. “이건 싸게.” 주인이 말한다. “여기 두면 발에만 걸려서.”
    - 주인이 통을 말 등처럼 쓰다듬는다. “터진 적은 없고.” 그러고는 덧붙인다. “한 번도.”
    - 문가에 통이 둘 있다. “작은 건 조심스러운 손님용, 큰 건 발 빠른 손님용.”
+ 작은 통, 화약 10{NeedGold(18)} -> trade_keg_small
+ 큰 통, 화약 30{NeedGold(50)} -> trade_keg_big
+ 그냥 나간다 -> END

== trade_keg_small
화약이 열 근, 손잡이가 하나.{AddPowder(10)}
+ 하나 더{NeedGold(18)} -> trade_keg_last
+ 이만하면 됐다 -> END

== trade_keg_last
마지막 통이었다. 주인이 눈을 감고 가게를 한 바퀴 걸어 본다. 아무것도 발에 걸리지 않는다.{AddPowder(10)}

== trade_keg_big
둘이서 든다. 한 사람은 등불을 들고 아주 멀찍이 걷는다.{AddPowder(30)}

// What they have for somebody without powder, or without potions.
== trade_bonesetter
if gold < 9:
    -> END
“그래도 금화는 무겁지.” 뼈 맞추는 노파가 우리 중에 제일 아픈 무릎을 가리키고, 손을 내민다.
+ 무릎을 맡긴다{NeedGold(9)} -> trade_bonesetter_knee
+ 무릎은 그냥 둔다 -> END

== trade_bonesetter_knee
금화 아홉 닢을 무릎에 얹고 몸을 싣는다. 마른 가지 부러지는 소리가 난다. 그러자 너도나도 줄을 선다.{AddFatigue(-16)}

== trade_mine
“그쪽 손은 어떻소? 한 시간에 얼마로.” 갱에서 온 여자가 묻는다. 수레 안에는 아무도 찾아가지 않은 화약통이 있다.
+ 한 시간 일한다{NeedFatigue(15)} -> trade_mine_dug
+ 통을 산다, 화약 20{NeedGold(18)} -> trade_mine_keg
+ 가던 길을 간다 -> END

== trade_mine_dug
갱 안의 모래시계에는 자갈이 들었다. 다 내려오자 화약으로 셈해 준다.{AddPowder(14)}

== trade_mine_keg
주문한 사람은 담뱃대를 물고 있었단다.{AddPowder(20)}

== trade_deserters
if gold < 14 or GetAbleAddBattleSlot("swordman") == 0:
    -> END
수레 옆에 탈영병이 하나 더 서 있다. “저는 안 마십니다. 봉급을 받고 싶습니다.”
+ 봉급을 준다{NeedGold(14)} -> trade_deserters_paid
+ “우리도 그렇소.” -> END

== trade_deserters_paid
금화를 한 닢씩 깨물어 본다. 그러고는 여섯 해 만에 허리를 편다.{AddBattleSlot("swordman", 1)}

// Each of them has missed once.
== trade_fletcher
노인이 땅만 보며 걸어온다. 빗나간 화살을 주워다 파는 사람이다.
“이놈들은 배운 게 있소.” 노인이 말한다.
+ 세 대 산다{NeedGold(15)} -> trade_fletcher_three
+ “맞은 화살은?” -> trade_fletcher_hit
+ “두 대는 우리 거요.” -> trade_fletcher_ours

== trade_fletcher_three
“이번에 누구를 쏘는지는 말하지 마시오.” 노인이 말한다. “긴장하니까.”{AddArrow(3)}

== trade_fletcher_hit
“그건 안 파오. 맛을 들여 놔서.” 허리춤의 자루 속에서 무언가 톡톡 두드린다.
+ 자루째 산다{NeedGold(26)} -> trade_fletcher_sack
+ 빗나간 것 세 대{NeedGold(15)} -> trade_fletcher_three
+ 가던 길을 간다 -> END

== trade_fletcher_sack
이렇게 좋은 화살은 처음이다. 다만 아무도 자루 앞에서 걸으려 하지 않는다.{AddArrow(6)}
저녁까지 모두 한 번씩 찔렸다. 누구 잘못도 아니다.{DamageMulAllUnit(0.08)}

== trade_fletcher_ours
노인이 깃을 들여다본다. “맞구려.” 하고 돌려준다. “이건 연못에 있었고, 이건 댁들 등 뒤에 있었소.”
그 대신 어두워질 때까지 같이 화살을 찾는다. 우리 궁수들은 ⁠말이 없다.{AddArrow(2)}{AddFatigue(14)}

// Whoever buys from the one needn't come to the other.
== trade_brothers
수레 두 대가 등을 맞대고 길에 서 있다. 아버지가 죽자 형은 붕대를, 아우는 사람들을 물려받았다.
“저쪽에서 살 거면 이쪽엔 올 것 없소.” 둘이 한꺼번에 말한다.
+ 붕대 수레로 간다 -> trade_brothers_left
+ 사람 수레로 간다 -> trade_brothers_right
+ “무슨 ⁠일로 싸우오?” -> trade_brothers_axle

== trade_brothers_left
다른 쪽이 수레를 쾅 닫는다. 한두 번 닫아 본 솜씨가 아니다.
~ RequestNextEncounter("store_brother_left")

== trade_brothers_right
다른 쪽이 수레를 쾅 닫는다. 한두 번 닫아 본 솜씨가 아니다.
~ RequestNextEncounter("store_brother_right")

== trade_brothers_axle
수레 굴대 하나 ⁠때문이다. 오후 내내 그 굴대를 증거 삼아 ⁠둘 사이로 나른다. 무겁다.{AddFatigue(12)}
마침내 ⁠둘이 길 한쪽에 나란히 서서 우리에게 소리친다. 이렇게 ⁠가까이 선 것은 몇 해 만이다.{AddPotion(1)}{AddTag("kind", 1)}
+ 붕대 수레로 간다
    ~ RequestNextEncounter("store_brother_left")
+ 사람 수레로 간다
    ~ RequestNextEncounter("store_brother_right")
+ 가던 길을 간다 -> END

// The day shift is late.
== mine_shift
깊은 곳에 뜻밖에 불빛이 있다. 곡괭이를 든 여섯 사람이 고개를 든다. “우린 밤번이오.” 가장 나이 든 이가 말한다. “낮번이 늦는구먼.”{PlaySound("hammer_far")}
+ “우리가 낮번이오.” -> mine_shift_day
+ “이제 낮은 없소.” -> mine_shift_night
+ 캐 놓은 것을 산다{NeedGold(15)} -> mine_shift_bought

== mine_shift_day
손에 곡괭이를 쥐여 준다. 아직 따뜻하다. 여섯은 노래하며 올라간다. 그냥 가 버릴 수도 없다.
그래서 허리가 끊어지게 판다.{AddPowder(62)}{AddFatigue(22)}{AddTag("kind", 1)}

== mine_shift_night
조용해진다. 가장 나이 든 이가 손가락을 꼽는다. 모자라서 남의 손가락까지 꼽는다.
“그럼 수당이 붙지. 여섯 해 치.” 다들 이렇게 부자인 ⁠적이 없었다. 한턱이라며 화약통을 하나 준다.{AddPowder(42)}

== mine_shift_bought
자리가 났다고 좋아한다. 마지막 수레가 온 것이 육 년 전 겨울이다.{AddPowder(62)}
“위에 전해 ⁠주시오. 우리 아직 있다고.” 가장 나이 든 이가 말한다. “재촉은 하지 ⁠말고.”

// It is a very deep mine.
== mine_echo
깊이를 재 ⁠보려고 갱도에 대고 소리친다. 돌아온 것은 남의 목소리다. “거기 누구 있어요?” 여자다.
아주 깊은 갱도다. 그 메아리는 육 년이 걸려 올라왔다.
+ 더 들어 본다 -> mine_echo_kegs
+ “있소. 우리요.” -> mine_echo_answer
+ 내려가 본다{NeedFatigue(18)} -> mine_echo_down

== mine_echo_kegs
“통은 두고 가자.” 목소리가 누군가에게 말한다. “사다리 밑에. 다음 사람들이 좋아하겠지.”
좋다.{AddPowder(52)}

== mine_echo_answer
대답이 떨어진다. 계속 떨어진다.{AddFatigue(-30)}{HealAllUnit(0.3)}
육 년 뒤에 누군가 여기 서서 어둠에 대고 소리칠 것이다. 그리고 덜 외로울 것이다.

== mine_echo_down
아래에는 아직 나갈 길을 못 찾은 목소리가 가득하다. 누가 농담에 웃는다. 누가 일곱까지 센다.{PlaySound("rope")}
질 수 있는 만큼 지고 올라온다. 아무도 말을 하지 않는다. 길만 막을 테니까.{AddPowder(66)}

// If it stops, run.
== mine_canary
갱도 어귀의 새장에서 카나리아가 노래한다. 밑에 판자가 걸려 있다. ‘그치면 뛰시오.’
첫 통을 막 채웠을 때 노래가 그친다.
+ 뛴다 -> mine_canary_run
+ 계속 판다 -> mine_canary_dig
+ 우리가 노래한다 -> mine_canary_song

== mine_canary_run
제 발로 못 뛰는 것은 다 버리고 나온다. 화약통은 혼자 굴러서 따라 나온다. 밖에서 서로 붙들고 머릿수를 센다.{AddPowder(40)}
카나리아는 한입 가득 먹고 있다.

== mine_canary_dig
random:
    - 어깨를 귀까지 올리고 판다. 통이 다 차자 다시 노래한다. 밥때였다.{AddPowder(62)}
    - 등불이 파래진다. 그다음에 기억나는 것은, 모두 밖에 누워 있었고 새가 다시 노래했다는 것뿐이다.{AddPowder(30)}{DamageMulAllUnit(0.15)}

== mine_canary_song
더 깊은 데서 무언가 긁던 것을 멈추고 듣는다.
아는 노래는 세 곡이다. 아주 빨리 판다.{AddPowder(48)}{AddFatigue(14)}
