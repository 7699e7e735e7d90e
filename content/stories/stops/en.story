// What lies beside any road: warm ash, small shrines, old mines.

// Left at the mill.
== camp_sleeper
A man sleeps in the warm ash, with his hat over his face. “Left at the mill,” he says, and his feet move.
On a slate beside him it says: “Please don't wake me. I'm on my way home.”
+ Whisper -> camp_sleeper_quiet
+ Turn up the lantern{NeedPowder(8)} -> camp_sleeper_light
+ Wake him -> camp_sleeper_dark

== camp_sleeper_quiet
You whisper all evening. Nobody quarrels, nobody sings, and nobody asks how much further it is.
“Nearly there,” he says around midnight. You haven't slept so well for weeks.{AddFatigue(-24)}

== camp_sleeper_light
“They have left a light on for me,” he says, and walks faster. Then his feet stop, and wipe themselves.{PlaySound("lantern_lit")}
He gets up and folds his blanket. “Now I know the way,” he says. It is the same as yours.{AddBattleSlot("people", 1)}{AddFatigue(-14)}

== camp_sleeper_dark
He sits up and looks at you for a long time. “I had my hand on the latch,” he says.
Then he lies down again, and starts from the beginning.{AddFatigue(-8)}

// It keeps going until enough people come.
== camp_fence
A boy has stretched a string round the embers. “One copper a foot,” he says. “Boots off, please. I have to count.”
+ Pay for all your feet{NeedGold(5)} -> camp_fence_paid
+ Stay outside the string -> camp_fence_outside
+ “What are you saving for?” -> camp_fence_wood

== camp_fence_wood
“Wood,” he says. “For the fire.” He has worked it out. If enough people come, he can keep it going until enough people come.
+ Pay for all your feet{NeedGold(5)} -> camp_fence_paid
+ Fetch him some wood{NeedFatigue(6)} -> camp_fence_pile
+ Stay outside the string -> camp_fence_outside

== camp_fence_paid
He counts, and counts again. It is an odd number.{PlaySound("coins_wood")}
He looks along the row of you, and is too polite to ask.{AddFatigue(-26)}

== camp_fence_outside
It is warm out here too, if you lean. You all lean.
Towards morning somebody leans too far. He adds one nose to the bill.{AddGold(-1)}{AddFatigue(-14)}

== camp_fence_pile
He walks round the pile, and works it out again: a whole week, even if nobody comes.
Then he unties the string and sits down by the fire. He has never tried it.{AddFatigue(-24)}{AddTag("kind", 1)}

// Everybody wants to.
== camp_log
By the fire lies a log to sit on. Somebody has cut into it: “Please don't burn this. Everybody wants to.”
+ Sit down on it -> camp_log_seat
+ Burn it -> camp_log_burnt
+ Read the rest -> camp_log_names

== camp_log_seat
It is just long enough if everybody moves up, and then nobody has a cold side.
You see why it is still here.{AddFatigue(-20)}

== camp_log_burnt
It burns all night, without a crackle. It must have been drying for years.{AddFatigue(-28)}{AddTag("cruel", 1)}
In the morning you eat standing up. Somebody comes along the road with a heavy pack, and looks for something, and then looks at you.

== camp_log_names
Below it, row by row, stands everybody who didn't. Halfway down, in a tidy hand: “Seven of us. Seven cold backs.”
+ Cut your names below -> camp_log_signed
+ Burn it -> camp_log_burnt

== camp_log_signed
It is a cold night. You have rarely spent one in such good company.{AddFatigue(-14)}{HealAllUnit(0.2)}

// A pity about the beans.
== camp_bowls
Full bowls stand round the fire, exactly one for each of you. On each lies a slip of paper with a name.
They aren't your names.
+ Sit down and eat -> camp_bowls_eaten
+ Turn the slips over -> camp_bowls_back
+ if GetAbleAddBattleSlot("swordman") > 1: Wait for them{NeedFatigue(14)} -> camp_bowls_waited

== camp_bowls_back
“If we aren't back by midnight, please eat it. It would be a pity about the beans.”
It is past midnight. It mostly is.
+ Sit down and eat -> camp_bowls_eaten
+ if GetAbleAddBattleSlot("swordman") > 1: Wait for them{NeedFatigue(14)} -> camp_bowls_waited

== camp_bowls_eaten
For one evening you answer to those names. Whoever sits at “Old Anselm” gets a cushion, and has to tell the one about the flood.{AddFatigue(-16)}{HealAllUnit(0.15)}{PlaySound("spoon")}
One of you asks whether he may keep his.

== camp_bowls_waited
Towards morning two come back. They look at the full bowls, and at you, sitting in front of them with your hands in your laps.
“There were more of us,” says one. He puts the slips in his pocket. They eat with you, and leave with you.{HealAllUnit(0.15)}{AddBattleSlot("swordman", 2)}

// They are warm. For a goose that is enough.
== camp_goose
A goose sits on the old embers, as one sits on eggs. There are nine, and they glow.{SelectAliveUnit("goose", 1)}
They are warm. For a goose that is reason enough to hope.
+ Lie down round her -> camp_goose_round
+ if HasTag("$unit_alive"): “{SelectUnitName("goose")}, lift her off.” -> camp_goose_lifted
+ Have goose for supper -> camp_goose_supper

== camp_goose_round
She looks at each of you, and moves one wing a little to the side. It is the warmest place on this road.{AddFatigue(-24)}
In the morning one ember has cracked open. She looks at you as if you had something to do with it.

== camp_goose_lifted
It takes three tries. Then you sit round the fire, and she stands behind you all night, and counts.{SelectUnit_Damage("goose", 0.1)}{AddFatigue(-32)}{CheckAndViewUnitAbility(GetSelectUnitID("goose", 0))}

== camp_goose_supper
She is done in no time. She was already sitting on the fire.{HealAllUnit(0.35)}{AddTag("cruel", 1)}
By midnight the embers are cold. All nine.

// Nobody wanted to be the first.
== camp_cards
By the fire lies a game of cards, four hands, face down. In the middle lies the money. The ash is warm, and nobody is here.
+ Take the money -> camp_cards_money
+ Look at the cards -> camp_cards_bad
+ Sit down a little way off -> camp_cards_off

== camp_cards_bad
All four hands are bad. So nobody wanted to be the first to show his.
One after the other, they must have gone to fetch wood.
+ Take the money -> camp_cards_money
+ Deal them a new game{NeedGold(6)} -> camp_cards_dealt
+ Sit down a little way off -> camp_cards_off

== camp_cards_money
You have just counted it when four men come back with wood. “Who won?” asks one.{PlaySound("coins_wood")}
“We did,” you say. All four breathe out.{AddGold(10)}{AddFatigue(-10)}

== camp_cards_dealt
You play against the four empty places, and the one on the left wins every hand. You push the money over to it, as is right.
In the morning the money is gone. By the fire lie four armfuls of wood.{AddFatigue(-32)}

== camp_cards_off
It is a quiet night. Now and then one of you looks over, to see whether anybody has played.{AddFatigue(-20)}
Then there are five hands. Nobody saw who dealt. Yours is bad too.

// One tub.
== camp_bath
By the embers stands a bathtub, full and steaming. Nobody carries a thing like that so far for fun.{SelectAliveUnit("bath", 1)}
There is one tub, and there are several of you.
+ if HasTag("$unit_alive"): “{SelectUnitName("bath")} first.” -> camp_bath_turns
+ All at once -> camp_bath_all
+ Just do the washing -> camp_bath_washing

== camp_bath_turns
The first one has a bath. The last one has soup.{SelectUnit_AddHP("bath", 0.5)}{AddFatigue(-18)}{PlaySound("soup")}{CheckAndViewUnitAbility(GetSelectUnitID("bath", 0))}
Somewhere in between there is a place where people stop saying that the water is lovely.

== camp_bath_all
It works, as long as nobody breathes in.
Then somebody laughs. The tub goes, and then the fire. You lie in the dark, warm and black, and it is an hour before the last of you stops laughing.{AddFatigue(-22)}

== camp_bath_washing
You sit round the fire in blankets, like old kings.{AddFatigue(-14)}
At the bottom of the tub lie nine gold, a thimble and a tooth. You aren't the first to forget their pockets.{AddGold(9)}

// Six are worn smooth.
== camp_stones
Seven stones lie round the old fire. Six are worn smooth. The seventh is as rough as on its first day.
if HasTag("$or($unit_alive:unit_captain;$unit_alive:unit_captain_back)"):
    Mara stands beside it. She always stands.
+ Sit down on the rough one -> camp_stones_sat
+ Roll it over{NeedFatigue(3)} -> camp_stones_rolled
+ Keep it free -> camp_stones_free

== camp_stones_sat
It is a hard seat. But it is the only one from which you see all the others, and the road behind them.
After an hour you get up. Standing, you see even more.{AddFatigue(-16)}{HealAllUnit(0.25)}

== camp_stones_rolled
Underneath, six people have scratched into it, each in his own hand: “Sit down, captain.”
And below that, in a tidy one: “Tomorrow.”{AddFatigue(-24)}

== camp_stones_free
You squeeze onto the other six. Nobody has said anything about the seventh.
In the morning there is frost on all of them but one.{AddFatigue(-20)}{HealAllUnit(0.1)}

// How small is it?
== shrine_small
Here lives the saint of small things. The stone says what he sees to: buttons, hiccups, milk teeth. “Nothing larger, please.”
+ Ask for dry feet -> shrine_small_feet
+ Ask for the beacon -> shrine_small_beacon
+ if HasTag("$unit_hp0"): Ask him to wake somebody -> shrine_small_fallen

== shrine_small_feet
In the evening everybody has one dry foot. It is the left one.{AddFatigue(-28)}{AddTag("shrine", 1)}
Two, it seems, would have been large.

== shrine_small_beacon
It gets very quiet under the small roof. You hold up a thumb and measure. From here the beacon is so small that you can't see it at all.{HealAllUnit(0.3)}{AddTag("shrine", 1)}
When you look back, there is one more word on the stone. The dust is still falling.

== shrine_small_fallen
“Isn't that rather large?” whispers somebody. You lay the stretcher down in front of the stone. Like this, it hardly shows.
The saint seems to see it that way too.{AllReiviveUnit()}{AddTag("shrine", 1)}

// They are still cheap.
== shrine_advance
A woman lights a candle for her husband. He stands beside her and eats an apple.
“He isn't dead,” she says. “But candles are still cheap.”
+ One for each of you{NeedGold(8)} -> shrine_advance_each
+ Ask him how he feels -> shrine_advance_husband
+ “And who lights yours?” -> shrine_advance_hers

== shrine_advance_each
They burn in a row. Then one goes out, and everybody looks at everybody.{PlaySound("lantern_out")}
“That was the wind,” says the woman, and lights it again with her own. “That doesn't count.”{AddFatigue(-10)}{HealAllUnit(0.35)}{AddTag("shrine", 1)}

== shrine_advance_husband
“Looked after,” he says. She brushes the crumbs off his coat, and straightens his collar, and then the candle.
He has a second apple. He gives it to you, for the road.{HealAllUnit(0.15)}{AddTag("shrine", 1)}

== shrine_advance_hers
She has never thought about that. She looks at him.
He puts down the apple and takes a candle. He needs three tries, and gets wax on his sleeve. She watches him as if he were building a house.{AddFatigue(-12)}{AddTag("shrine", 1)}{AddTag("kind", 1)}

// He looks as bright as he can.
== shrine_stand_in
Under the small roof there is no light, only a boy with a very clean face. “I'm standing in for it,” he says. “Until there's oil.”
People have laid plums in front of him.
+ Bow, as one does -> shrine_stand_in_bow
+ Light a real one{NeedPowder(8)} -> shrine_stand_in_real
+ Take a few plums -> shrine_stand_in_plums

== shrine_stand_in_bow
He sits up straight and looks as bright as he can.
At the next bend you look back. You can see him quite well. You wouldn't have thought it.{AddFatigue(-10)}{HealAllUnit(0.1)}{AddTag("shrine", 1)}

== shrine_stand_in_real
He blinks at it. “And what do I do now?” You say that he can go home.{PlaySound("lantern_lit")}
He runs. Then he comes back for the plums, and gives you half of them, and runs again.{AddFatigue(-10)}{HealAllUnit(0.35)}{AddTag("shrine", 1)}{AddTag("kind", 1)}

== shrine_stand_in_plums
He doesn't say anything. He only gets a little darker.{HealAllUnit(0.15)}{AddTag("cruel", 1)}

// What people leave behind.
== shrine_jars
On the shelf of this shrine people leave what they would like to be rid of, in jars. “Fear of water.” “Fear of geese.” “Fear of the dark”: forty of those.
+ Leave yours here -> shrine_jars_left
+ Open the one with the geese -> shrine_jars_geese
+ Look behind the jars -> shrine_jars_behind

== shrine_jars_left
Everybody whispers into a jar and ties down the lid. After that you march along like children, and sing.{AddFatigue(-34)}{AddTag("shrine", 1)}
Only at the first ditch do you notice what it was good for.{DamageMulAllUnit(0.08)}

== shrine_jars_geese
For a while nothing happens. Then there is something white on a fence, and you have all run half a mile.{AddFatigue(5)}
It was a shirt. You go back for it. There is money in the pocket.{AddGold(16)}

== shrine_jars_behind
Right at the back stands a small bottle, thick with dust. “Courage,” says the label. “Found it again at home.”{AddPotion(1)}{AddTag("shrine", 1)}

// The second one has been widened, twice.
== shrine_slots
The shrine has two slots. One is for thanks and one is for complaints. The second has been made wider, twice.
+ Say thank you{NeedGold(5)} -> shrine_slots_thanks
+ Complain about the dark -> shrine_slots_dark
+ Go round to the back -> shrine_slots_back

== shrine_slots_thanks
The coin falls for a long time. Then it is quiet, as if somebody were looking for his glasses.
A hand comes out of the slot, and feels its way to yours. It only wants to shake it.{AddFatigue(-8)}{HealAllUnit(0.3)}{AddTag("shrine", 1)}

== shrine_slots_dark
After a while a slip of paper comes out. The ink is still wet. “We have noticed it too.”{PlaySound("page")}
That is all. It helps more than you would think.{AddFatigue(-28)}{AddTag("shrine", 1)}

== shrine_slots_back
Behind it sits an old woman, black with ink up to the elbows. “I only do the answers,” she says.
You sharpen her pens for her. She gives you what people put in when they have no money.{AddPotion(1)}{AddTag("shrine", 1)}

// There is always one by the door.
== trade_keg
if gold < 18 or GetTagCount("$visitsite") == GetTagCount("keg_at"):
    -> END
{AddTag("keg_at", GetTagCount("$visitsite") - GetTagCount("keg_at"))}
cycle:
    - You are about to leave when a small powder keg rolls against your boots. “Cheap,” says the keeper. “I only fall over it.”
    - The keeper pats a keg, as one pats a horse. “Never gone off,” says the keeper. “Not once.”
    - By the door stand two kegs. “The small one is for careful people,” says the keeper. “The big one is for quick ones.”
+ The small keg: 10 powder{NeedGold(18)} -> trade_keg_small
+ The big keg: 30 powder{NeedGold(50)} -> trade_keg_big
+ Go without -> END

== trade_keg_small
It is ten pounds of powder, and a handle.{AddPowder(10)}
+ Another one{NeedGold(18)} -> trade_keg_last
+ That will do -> END

== trade_keg_last
That was the last one. The keeper walks once across the shop with both eyes shut, and falls over nothing.{AddPowder(10)}

== trade_keg_big
It takes two to carry it, and one to walk a long way off with the lantern.{AddPowder(30)}

// What they have for somebody without powder, or without potions.
== trade_bonesetter
if gold < 9:
    -> END
“But gold is heavy,” says the bonesetter. She points at the sorest knee in the band, and holds out her hand.
+ Let her have the knee{NeedGold(9)} -> trade_bonesetter_knee
+ Keep the knee as it is -> END

== trade_bonesetter_knee
She lays the nine coins on it, and leans. It cracks like a dry branch. After that, everybody wants a turn.{AddFatigue(-16)}

== trade_mine
“And your own hands?” asks the woman from the mine. “By the hour?” In her cart is a keg that nobody has fetched.
+ Dig for an hour{NeedFatigue(15)} -> trade_mine_dug
+ Buy the keg: 20 powder{NeedGold(18)} -> trade_mine_keg
+ Walk on -> END

== trade_mine_dug
The hourglass down there is filled with gravel. When it has run through, she pays in powder.{AddPowder(14)}

== trade_mine_keg
It had been ordered by a man with a pipe.{AddPowder(20)}

== trade_deserters
if gold < 14 or GetAbleAddBattleSlot("swordman") == 0:
    -> END
Beside the cart stands a third deserter. “I don't drink,” he says. “I'd like to be paid.”
+ Pay him{NeedGold(14)} -> trade_deserters_paid
+ “So would we.” -> END

== trade_deserters_paid
He bites on every coin. Then he stands up straight, for the first time in six winters.{AddBattleSlot("swordman", 1)}

// Each of them has missed once.
== trade_fletcher
An old man comes along the road and looks at the ground. He picks up arrows that have missed, and sells them.
“They've learned from it,” he says.
+ Buy three{NeedGold(15)} -> trade_fletcher_three
+ “And those that hit?” -> trade_fletcher_hit
+ “Two of those are ours.” -> trade_fletcher_ours

== trade_fletcher_three
“Don't tell them who it is this time,” he says. “It makes them nervous.”{AddArrow(3)}

== trade_fletcher_hit
“Those I don't sell. They've acquired a taste for it.” In the sack on his belt something is tapping.
+ Buy the sack{NeedGold(26)} -> trade_fletcher_sack
+ Three that missed{NeedGold(15)} -> trade_fletcher_three
+ Walk on -> END

== trade_fletcher_sack
You have never had better arrows. But nobody wants to walk in front of the sack.{AddArrow(6)}
By evening everybody has been pricked once. It was nobody's fault.{DamageMulAllUnit(0.08)}

== trade_fletcher_ours
He looks at the feathers. “So they are,” he says, and gives them back. “This one was in a pond. This one was behind you.”
For that you help him look until it is dark. Your archers don't say a word.{AddArrow(2)}{AddFatigue(14)}

// Whoever buys from the one needn't come to the other.
== trade_brothers
Two carts stand in the road, back to back. When their father died, one brother got the bandages, and the other got the men.
“If you buy from him, you needn't come to me,” they say, both at once.
+ The bandages -> trade_brothers_left
+ The men -> trade_brothers_right
+ “What is it about?” -> trade_brothers_axle

== trade_brothers_left
The other one shuts his cart. You can hear that he has done it before.
~ RequestNextEncounter("store_brother_left")

== trade_brothers_right
The other one shuts his cart. You can hear that he has done it before.
~ RequestNextEncounter("store_brother_right")

== trade_brothers_axle
It is about an axle. You carry it to and fro between them, all afternoon, as an argument. It is heavy.{AddFatigue(12)}
In the end they stand on the same side of the road and shout at you. They haven't been so close for years.{AddPotion(1)}{AddTag("kind", 1)}
+ The bandages
    ~ RequestNextEncounter("store_brother_left")
+ The men
    ~ RequestNextEncounter("store_brother_right")
+ Walk on -> END

// The day shift is late.
== mine_shift
Deep inside there is light after all. Six men with picks look up. “We're the night shift,” says the oldest. “The day shift is late.”{PlaySound("hammer_far")}
+ “We're the day shift.” -> mine_shift_day
+ “There is no more day.” -> mine_shift_night
+ Buy what they have dug{NeedGold(15)} -> mine_shift_bought

== mine_shift_day
They put the picks into your hands, still warm, and go up, singing. Then you stand there. You can't very well leave.
So you dig until your backs ache.{AddPowder(62)}{AddFatigue(22)}{AddTag("kind", 1)}

== mine_shift_night
It gets quiet. The oldest counts on his fingers, and then on everybody else's.
“Then it's overtime,” he says. “Six years.” They have never been so rich. They give you a keg, to celebrate.{AddPowder(42)}

== mine_shift_bought
They are glad of the room. The last cart came six winters ago.{AddPowder(62)}
“Tell them up there that we're still here,” says the oldest. “But don't hurry them.”

// It is a very deep mine.
== mine_echo
You call into the shaft, to hear how deep it is. What comes back isn't your voice. “Is anybody there?” calls a woman.
It is a very deep mine. That echo has been on its way for six winters.
+ Go on listening -> mine_echo_kegs
+ “Yes. We are.” -> mine_echo_answer
+ Climb down{NeedFatigue(18)} -> mine_echo_down

== mine_echo_kegs
“Leave the kegs,” says the voice to somebody. “Under the ladder. The next ones will be glad of them.”
You are.{AddPowder(52)}

== mine_echo_answer
You hear it fall, and go on falling.{AddFatigue(-30)}{HealAllUnit(0.3)}
In six winters somebody will stand up here and call into the dark, and feel less alone.

== mine_echo_down
Down there it is full of voices that haven't found their way out yet. Somebody laughs at a joke. Somebody counts to seven.{PlaySound("rope")}
You carry up all that you can, and nobody says a word. It would only be in the way.{AddPowder(66)}

// If it stops, run.
== mine_canary
A canary sings in a cage at the mouth of the mine. Under it hangs a board: “If it stops, run.”
You have just filled the first keg when it stops.
+ Run -> mine_canary_run
+ Go on digging -> mine_canary_dig
+ Sing instead -> mine_canary_song

== mine_canary_run
You leave everything that can't run by itself. The keg can, and rolls out after you. Outside you hold on to each other and count.{AddPowder(40)}
The canary has its mouth full.

== mine_canary_dig
random:
    - You dig with your shoulders up to your ears. When all the kegs are full, it sings again. It had only been eating.{AddPowder(62)}
    - The lantern turns blue. After that you only remember lying outside, all of you, and that it was singing again.{AddPowder(30)}{DamageMulAllUnit(0.15)}

== mine_canary_song
Deeper down, something that had been scraping stops, and listens.
You know three songs. You dig very fast.{AddPowder(48)}{AddFatigue(14)}
