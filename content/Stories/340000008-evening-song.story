guest   The captain
pair    Orika Yomogi Nemuri

place   seaside
look    evening
music   tender
noise   waves, goes on
enter   First left
enter   Second right
The captain: Nineteen minutes to the island. The song mustn't be longer than that.
Orika gentle: Your engine has a lovely low voice. I shall stay above it.
Yomogi gentle: I have chosen seventeen verses. Eighteen, if there is a headwind.
Nemuri gentle: Mm… the boat is rocking me… who is singing for whom~
The captain: I've made this trip twenty thousand times. Is it nice, behind me? People say that it's nice.
Orika surprised, other: The sunset? You have never turned round?
Yomogi surprised, other: You steer east. In the evening. Whose idea was that?
Nemuri joyful, other: It's orange… like being inside a lantern~
The captain: Somebody has to look where we're going.
Yomogi worried, with Orika: Could you sing more slowly? By about a minute?
Orika gentle, with Yomogi: I can sing so slowly that the sun waits.
Orika worried, with Nemuri: Nemuri, that is the captain's chair.
Nemuri gentle, sleep, with Orika: It's very well anchored~
Yomogi gentle, with Nemuri: We could describe it to him. I have a list of all oranges.
Nemuri gentle, with Yomogi: Or he could look~
You: I can look where we're going.
music   ends
mood    First gentle
mood    Second gentle
pause   1.5
You: (He gives me the wheel the way one hands over a baby. Then, slowly, he turns round.)
camera  closer, left, slowly
pause   2.5
The captain: Every night?
music   tender
Orika gentle, usual, crying: Every night. It has been singing behind your back.
Yomogi gentle, usual: We are four minutes late. I have put us down as punctual.
Nemuri gentle, usual: And tomorrow there's another one… they never run out~
camera  wide, slowly
You: (I did look where we were going. It's the wrong island. Nobody says a word.)
