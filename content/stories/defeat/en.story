// What a lost fight leads to.

// ---- Somebody still lies there when the band marches on. The price counts heads.
== lying_cart
At the edge of the field a man waits with an empty cart. He has a nose for such evenings.{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
“Yours?” he asks, and points: {SelectUnitName("all")}.
+ “Fetch them.”{NeedGold(GetTagCount("$unit_hp0") * 12)} -> lying_cart_paid
+ “Fetch them. We'll owe you.” -> lying_cart_owed
+ Leave them lying{if HasTag("$unit_alive"): ({GetTagCount("$unit_hp0")} gone for good)| (the journey ends)} -> lying_left

== lying_cart_paid
The cart comes slowly, because of the holes. {SelectUnitName("lying")} is the first to sit up, and asks who won.{AllReiviveUnit()}

== lying_cart_owed
He scratches a number into the side of the cart. It is full of numbers.{AddTag("cart_owed", GetTagCount("$unit_hp0"))}{AllReiviveUnit()}
“I'll find you,” he says. “I always do.”

== lying_backs
Whoever can't get up is heavier than this morning. Nobody knows why.{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
Today it is {SelectUnitName("all")}. “Go on without me,” somebody says, and doesn't mean it.
+ if fatigue < fatigueMax: Take them on your backs{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_backs_carried
+ if fatigue >= fatigueMax: Drag them along -> lying_dragged
+ Leave them lying{if HasTag("$unit_alive"): ({GetTagCount("$unit_hp0")} gone for good)| (the journey ends)} -> lying_left

== lying_backs_carried
“I can walk,” says {SelectUnitName("lying")} every few steps. By evening it is true.{AllReiviveUnit()}

== lying_spoon
A pinch of powder on a spoon, a flame under it, and the spoon under the nose. It is said to wake the dead.{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
Only nearly dead: {SelectUnitName("all")}.
+ Light the spoon{NeedPowder(GetTagCount("$unit_hp0") * 6)} -> lying_spoon_lit
+ if fatigue < fatigueMax: Carry them{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_again_carried
+ if fatigue >= fatigueMax: Drag them along -> lying_dragged
+ Leave them lying{if HasTag("$unit_alive"): ({GetTagCount("$unit_hp0")} gone for good)| (the journey ends)} -> lying_left

== lying_spoon_lit
It bangs. {SelectUnitName("lying")} stands up straight, and salutes the spoon.{AllReiviveUnit()}{PlaySound("ignite_1")}

// Once the others have been told
== lying_again
cycle:
    - The lantern doesn't want to go on. It is only whoever carries it, but that is how it looks.
    - You count, and there are too few standing. You count from the other end. It doesn't help.
    - “Who is missing?” asks somebody in front, as if it could be nobody.
{SelectDeadUnit("all", 0)}Still lying there: {SelectUnitName("all")}.
+ if fatigue < fatigueMax: Carry them{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_again_carried
+ if fatigue >= fatigueMax: Drag them along -> lying_dragged
+ Leave them lying{if HasTag("$unit_alive"): ({GetTagCount("$unit_hp0")} gone for good)| (the journey ends)} -> lying_left

== lying_again_carried
cycle:
    - Whoever carries is out of breath, and whoever walks behind smells the feet. You take turns.{AllReiviveUnit()}
    - On the way one of them snores. You take it for a good sign, and for an insult.{AllReiviveUnit()}
    - Nobody talks. Then somebody on somebody's back says: “Left here.”{AllReiviveUnit()}

== lying_dragged
Nobody has any strength left, so you all give some that isn't there. By evening one can't tell the carriers from the carried.{AllReiviveUnit()}{AllUnitSetHPPercent_NoHeal(0.3)}

== lying_left
cycle:
    - You don't look round. It is said to help.
    - Somebody leaves a cloak there, and is cold until morning.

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
    - A lantern is no good for running. Everybody has found a stone, a root or somebody's elbow.{AddFatigue(5)}
    - With your breath back, you count the bruises, and then the sacks. There is one too few, and nobody was carrying it.{AddPowder(-6)}
    - “We could have stayed,” says somebody, and feels for the purse. Some of it did stay.{AddGold(-6)}

== way_back_out_of_breath
Nobody has any breath left for running. You throw away what is heavy. It turns out to be what was dear.{AllUnitSetHPPercent_NoHeal(0.5)}{AddGold(-15)}{AddPowder(-15)}
if GetTagCount("lost_in_a_row") == 3:
    -> way_back_warned

== way_back_warned
At the next halt somebody counts. That makes three in a row.{SelectAliveUnit("enough", 1)}{AddFatigue(5)}
“Once more,” says {SelectUnitName("enough")}, “and I'm going home.”

== way_back_enough
if HasTag("$has_selectunit:enough") and not HasTag("$unit_hp0"):
    This time nobody counts out loud.
else:
    This time nobody counts out loud.{SelectAliveUnit("enough", 1)}
“I'd have liked to see it burn,” says {SelectUnitName("enough")}, and takes off the pack. “Write to me.”
+ Say goodbye -> way_back_home
+ “One more try.”{NeedGold(GetTagCount("lost_in_a_row") * 10)} -> way_back_paid

== way_back_home
{SelectUnitName("enough")} takes only the spoon, and waves from the first bend. Everybody waves back a little too long.{SelectUnit_Delete_exit("enough")}
Somebody else is looking at the road home, too.

== way_back_paid
“For this time,” says {SelectUnitName("enough")}, and puts it into the left boot.

// ---- Who has lost is taken in, where song_lost doesn't wait.
== taken_in_soup
random:
    - In a doorway stands a woman with a ladle. “I cooked for people who win,” she says. “They didn't come past.”
    - In front of her house a woman stirs a pot that is far too large. “That was for the victory feast,” she says. “Nobody has come yet.”
    - Beside the road a woman has laid a table, with a cloth. “For those who won,” she says. “They were too happy to eat.”
+ Eat -> taken_in_soup_eat
+ Sleep -> taken_in_soup_sleep

== taken_in_soup_eat
if not HasTag("$unit_alive"):
    -> taken_in_soup_nobody
It is ordinary soup. They only eat it louder.{HealAllUnit(0.4)}{AddFatigue(-10)}{PlaySound("soup")}

== taken_in_soup_nobody
Nobody can sit up. She puts the bowl down on the ground, and waits.{SelectDeadUnit("salt", 1)}
+ Wait with her -> taken_in_soup_salt

== taken_in_soup_salt
“Salt,” says {SelectUnitName("salt")}, and sits up.{SelectUnit_Reivie("salt")}{PlaySound("soup")}

== taken_in_soup_sleep
She has made beds for them, too. One lies in them just as well.{AddFatigue(-20)}

== taken_in_game
if GetChapter() == 2 and HasTag("$playedencounter:black_pines_start"):
    Under a pine two charcoal burners' children are playing at war, with cones. They have a winner already. What they lack is an army that loses.
else:
    By the road two children are playing at war. They have a winner already. What they lack is an army that loses.
+ Lose for them -> taken_in_game_lose
+ Show them how one wins -> taken_in_game_win

== taken_in_game_lose
You fall down, one after the other. It is soft there, and nobody is allowed to get up before supper.{AddFatigue(-12)}{HealAllUnit(0.2)}

== taken_in_game_win
You explain it, with stones for the soldiers. Halfway through you see where it went wrong. They give you a bottle for it.{AddPotion(1)}

== taken_in_barn
~ RequestNextEncounter("taken_in_barn_road")
cycle:
    - Somebody has left a barn open, and the light on. In the straw lie others who have lost. Together you are quite a few.{AddBattleSlot("swordman", 2)}
    - On a gate hangs a board: “For the next who lose.” Behind it there is straw, a full jug, and an old sergeant who can't sleep either.
    - A farmer points to his hayloft before you have asked. In the morning he stands there with his son and two pitchforks. They have never lost.{AddBattleSlot("people", 2)}
{AddFatigue(-12)}{HealAllUnit(0.3)}{SelectSite_AbleMove("wild", "folk_king,spoken_for")}{SelectSite_SetCount(1)}

== taken_in_barn_road
if GetSelectSiteCount() == 0:
    -> END
Somebody there knows a stretch of road where nobody is waiting for you.{ViewMap(true)}{ChangeSite("site_camp", 1)}{AddLabel("spoken_for")}{HighlightSite(true)}{MoveMapCameraAutoMoveTime()}

// The man with the cart comes for what he was promised.
== cart_bill
Round a bend stands the man with the cart. He has your number with him.
+ Pay him{NeedGold(GetTagCount("cart_owed") * 18)} -> cart_bill_paid
+ Pull his cart for a day{NeedFatigue(20)} -> cart_bill_pulled
+ “What number?” -> cart_bill_denied

== cart_bill_paid
He rubs it out with his sleeve. One can still read it, but only if one knows.

== cart_bill_pulled
He sits on top, and sees the road from there for the first time. “Mind the holes,” he says.

== cart_bill_denied
He looks at those he fetched, one after the other. He says nothing.{AddTag("cruel", 1)}
if GetBattleSlot("people") > 0:
    In the morning some of those who followed you have gone with him.{RemoveBattleSlot_exit("people", 2)}
else:
    Then he pulls his empty cart past you, very slowly, because of the holes.

// ---- Driven back by a lord. Before each of them burns a fire for those who try again; who was driven back twice is
// offered another way.
== turned_bridge_king
if GetTagCount("$playedencounter:turned_bridge_king") > 1:
    -> turned_bridge_king_again
“Come again,” the king of the marauders calls after you. “Fifteen coins.”
Round the last bend burns a fire for people who have come back from him.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    Somebody taps your bottles. “Still full.”
else if arrow_fire + arrow_thunder > 0:
    Somebody feels your arrows. “Still cold.”
else:
    Somebody moves up.

== turned_bridge_king_again
“You again,” says the king of the marauders, and has it written down. “Good customers can owe me.”{SelectAliveUnit("pledge", 1)}
He looks along your row. “{SelectUnitName("pledge")} stays here until you have paid.”
+ Back to the fire -> turned_bridge_king_fire
+ if GetTagCount("$unit_alive") > 1: Sign, and leave the pledge -> turned_bridge_king_owed

== turned_bridge_king_fire
Your place is still warm. Nobody asks how it went.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_bridge_king_owed
~ RequestNextEncounter("ash_moor_end_owed")
You sign for every head, for the planks, and for wear. He reads it twice, and moves his lips.{SelectUnit_Delete_exit("pledge")}{OnTag("bridge_owed")}{PlaySound("quill")}
“Now you have to come back,” he says, and has a supper brought. It is on the bill.{HealAllUnit(0.4)}

== bridge_bill
For three days a boy with a slate has been running after you. “The bridge,” he pants. “Fifty. And my boots are through.”
+ Pay for the bridge{NeedGold(50)} -> bridge_bill_paid
+ “Write down another day.” (25% fatigue) -> bridge_bill_more

== bridge_bill_paid
He bites into every coin, and gives one back. It was too soft. “Or he'll only send me again.”{AddGold(1)}
if SelectUnitCount("pledge") > 0:
    Then he whistles. Round the bend comes {SelectUnitName("pledge")}, with your receipt.{AddUnit(GetSelectUnitID("pledge", 0))}

== bridge_bill_more
He does. In the morning he is gone, and so are your boots. His are standing there, in a row, one pair for all of you.{AddFatigue(25)}

== turned_forest_mistress
if GetTagCount("$playedencounter:turned_forest_mistress") > 1:
    -> turned_forest_mistress_again
Nobody follows you. Among the pines that is worse.
Where the trees stand further apart, a fire is burning. People sit round it, all with their backs to it.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    Somebody taps your bottles. “Still full.”
else if arrow_fire + arrow_thunder > 0:
    Somebody feels your arrows. “Still cold.”

== turned_forest_mistress_again
In front of you a knife hits a tree. Under it stands, quite fresh: “The others may pass. Whoever hums stays.”{SelectAliveUnit("hums", GetTagCount("bridge_owed") + 1)}
if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1:
    Everybody looks at {SelectUnitName("hums")}.
else:
    Come to think of it, all of you hum.
+ Back to the fire -> turned_forest_mistress_fire
+ if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1: Say goodbye -> turned_forest_mistress_hums

== turned_forest_mistress_fire
You sit down with your backs to the fire. So that is why.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_forest_mistress_hums
~ RequestNextEncounter("black_pines_end_passed")
“But I don't hum,” somebody says. You leave {SelectUnitName("hums")} a blanket, and take the powder along.{AddPowder(30)}{SelectUnit_Delete_exit("hums")}{OnTag("pines_hums")}
You hear it for a long time yet. No knife comes. For once one can sleep in this wood.{HealAllUnit(0.4)}{AddFatigue(-15)}

== turned_village_mistress
if GetTagCount("$playedencounter:turned_village_mistress") > 1:
    -> turned_village_mistress_again
“Leaving counts as well,” says the mistress of the knives, and chalks a stroke on your sleeve.
In a cellar without a house burns a fire. Everybody who sits there has a stroke.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    Somebody taps your bottles. “Still full.”
else if arrow_fire + arrow_thunder > 0:
    Somebody feels your arrows. “Still cold.”

== turned_village_mistress_again
“Another stroke,” she says. “Those who follow you have no door. I have hundreds. You, I would let through for what is in your pockets.”
if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1 and (HasTag("bridge_owed") or GetBattleSlot("people") + GetBattleSlot("swordman") < 2):
    {SelectAliveUnit("door", GetTagCount("bridge_owed") + 1)}She counts {SelectUnitName("door")} among them.
+ Back to the fire -> turned_village_mistress_fire
+ if not HasTag("bridge_owed") and GetBattleSlot("people") + GetBattleSlot("swordman") > 1: Let your followers have doors -> turned_village_mistress_doors
+ if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1 and (HasTag("bridge_owed") or GetBattleSlot("people") + GetBattleSlot("swordman") < 2): Let them have doors -> turned_village_mistress_doors
+ Empty your pockets{NeedGold(40 + GetTagCount("bridge_owed") * 80)} -> turned_village_mistress_purse

== turned_village_mistress_fire
In the cellar they have kept your soup warm. They knew.{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_village_mistress_doors
~ RequestNextEncounter("low_villages_end_shut")
Each of them gets a door, and a place to lean it. They close them behind them, quietly, out of politeness.{HealAllUnit(0.4)}{SelectUnit_Delete_exit("door")}{RemoveBattleSlot_exit("people", GetBattleSlot("people"))}{RemoveBattleSlot_exit("swordman", GetBattleSlot("swordman"))}

== turned_village_mistress_purse
~ RequestNextEncounter("low_villages_end_shut")
She writes down every coin, and weighs the powder. Then her people push the cart aside. “Number?” she asks the next ones.{HealAllUnit(0.4)}{AddPowder(0 - GetPowder())}

== turned_gate
if GetTagCount("$playedencounter:turned_gate") > 1:
    -> turned_gate_again
The gate stays shut. Up on the wall somebody shuts a window, too.
Below it burns a fire for those who want to try again. It is the oldest one on the road.{SelectSite_EndSite(2)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    Somebody taps your bottles. “Still full.”
else if arrow_fire + arrow_thunder > 0:
    Somebody feels your arrows. “Still cold.”

== turned_gate_again
Beside your fire water runs out of the wall. It smells of dishes.{SelectRelic("drain", 1)}
if HasTag("$reliccount"):
    Behind it was the kitchen. The drain is as wide as a thin cook. {SelectRelicName("drain")} is wider.
else if powder > 15:
    Behind it was the kitchen. A thin cook would fit through the drain. Powder wouldn't like it.
else:
    A thin cook would fit through the drain. {SelectAliveUnit("below", 1)}{SelectUnitName("below")} wouldn't.
+ Back to the fire -> turned_gate_fire
+ if HasTag("$reliccount") or powder > 15 or GetTagCount("$unit_alive") > 1: Crawl up the drain -> turned_gate_drain

== turned_gate_fire
You know the people round the fire by now. You know their feet, too.{SelectSite_EndSite(2)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_gate_drain
if SelectRelicCount("drain") > 0:
    You push, you pull, you ask it nicely. {SelectRelicName("drain")} stays outside.{SelectRelic_Remove("drain")}{AddFatigue(15)}
else if powder > 15:
    It rains in there, from below. What was in your powder horns is soup now.{AddPowder(0 - GetPowder())}{AddFatigue(15)}
else:
    {SelectUnitName("below")} holds up a light until the last of you is in, and stays below.{SelectUnit_Delete_exit("below")}{AddFatigue(15)}
Then you stand in a kitchen, and there is still something in the pots. You put up your tents behind the wall. In front of it they are waiting for you.{HealAllUnit(0.4)}

// ---- The second fire
== second_fire_arrows
if GetTagCount("fire_arrows") >= GetTagCount("$fail") + GetTagCount("$fail"):
    -> second_fire_arrows_none
cycle:
    - The old man with the sack of arrows was behind you all the time. “Nice and high, most of them,” he says.
    - “I kept yours apart,” says the old man with the sack. “They know the way by now.”
    - The old man shakes his sack. Something in it shakes back.
+ Three arrows{NeedGold(15)} -> second_fire_arrows_three
+ Three, for powder{NeedPowder(12)} -> second_fire_arrows_three
+ Back to the fire -> END

== second_fire_arrows_three
He strokes their feathers flat. “They would like to go back there, too,” he says.{AddArrow(3)}{AddTag("fire_arrows", 1)}

== second_fire_arrows_none
The sack hangs flat. “The others are still up there,” says the old man. “Shoot lower, and I'll find them.”

// Who sits there knows what it was that threw him back. One sleep for each lost fight.
== second_fire_sit
if GetChapter() == 1:
    if GetTagCount("$playedencounter:turned_bridge_king") > 1:
        The man has his other arm in a sling, too. “That was too early,” he says. “When the axe is upon you.”
    else:
        “First he breathes in,” says a man with his arm in a sling. “Then comes the axe, and then the shield. I had it the other way round.”
else if GetChapter() == 2:
    if GetTagCount("$playedencounter:turned_forest_mistress") + GetTagCount("$playedencounter:turned_village_mistress") > 1:
        The woman hands you her needle. There are more holes. “Not when she spreads her arms,” she says. “When the knives fly.”
    else:
        “She spreads her arms,” says a woman whose cloak is full of small holes. “One thinks she is pleased. Then shields up.”
else:
    if GetTagCount("$playedencounter:turned_gate") > 1:
        “The second row is still there,” says the old soldier. “I went to look.”
    else:
        “Behind the first row there is a second,” says an old soldier. “I had nothing left for that one.”
if GetTagCount("fire_slept") < GetTagCount("$fail"):
    + Feed the fire, and sleep{NeedPowder(10)} -> second_fire_sit_warm
    + Take the first watch -> second_fire_sit_watch
    + Back to the fire -> END

== second_fire_sit_warm
It flares up as high as a house. Then everybody sleeps, with warm feet and without eyebrows.{HealAllUnit(0.7)}{AddFatigue(-25)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}

== second_fire_sit_watch
You look into the dark. At some point somebody you don't know puts a blanket over all of you.{HealAllUnit(0.4)}{AddFatigue(-12)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}
