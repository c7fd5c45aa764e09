title   The Empty Stage
guest   The piano
guest   The dark

place   seaside, night
weather rain
noise   rain, goes on
music   night
pause   1.2
show    calendar
You: (The clerk stamped his form: we can stay, if we fill four hundred seats. Then he asked for an autograph.)
act     calendar shaking
noise   paper
hide    calendar

place   bare hall, night
enter   Orika left, gentle
enter   Rui right, gentle
Rui gentle: Eighty buttons say this place is haunted.
Orika: It is not haunted. It is only listening.
Rui worried, other, drop: That's no better. Make it ninety.
pause   1
Rui surprised, surprise: Boss. Where are the chairs?
show    tea
You: (The stage is empty. There's only the tea, on the floor. It's warm again.)
hide    tea
noise   ends
music   tense
Nemuri as The piano: Mm… five more minutes…
camera  shakes
move    Rui far right, quickly
Rui worried, usual, blushing: Ten to one it's the wind.
Orika gentle: Wind has no consonants.
Rui worried: Twenty to one.
move    Orika far left
You: (A slipper is holding the lid of the piano open. Orika lifts it the rest of the way.)
noise   door opens
music   night
enter   Nemuri near left, gentle
Nemuri gentle, sleep: Mm… such a nice, airy room~
Rui surprised, jumping: Boss! There's a girl in the piano!
Orika gentle, other, nodding: On the low F. I wondered all evening why it was so soft.
Nemuri gentle, other, note: I dreamed a song~ Nine are the doors… and the night is one…
Orika surprised, surprise: I sang that this morning. It was in the room.
Nemuri joyful: It still is~
Rui gentle, shaking: And the chairs? Even money says you took them.
Nemuri gentle, usual, shaking: I only take naps…
Beniko as The dark: Behind you!
camera  shakes
act     Rui jumping
act     Orika shaking
enter   Beniko near right, joyful
Beniko joyful, laughing: Hee hee! Three days! I've lived here for three whole days, and nobody looked for me!
You: Where are our chairs?
Beniko joyful, other, question: Guess! Cold… cold… warmer… behind the curtain!
mood    Orika gentle
Rui sulking, anger: What's your stake in it?
music   ends
pause   1
Beniko worried: Somebody always looks for THEM.
mood    Rui worried
Beniko sad: I hide them every night. Every morning they are back again, with tea. And it isn't me!
music   tense
noise   steps
Orika determined: Hush. Down, all of you.
move    Orika and Rui down, quickly
move    Nemuri and Beniko down, quickly
noise   door shuts
leave   all
pause   1
weather fireflies
noise   thud
You: (Somebody is walking about in the dark as if it were her own kitchen. She puts down a chair. Then another.)
noise   thud
camera  closer, slowly
You: (It takes her a long time. After the seventh chair she has to sit down on it for a while.)
music   tender
The dark: …and the night is one…
You: (An old voice, humming the way people do over the dishes. Then comes a line that she leaves out.)
music   ends
noise   door shuts
camera  wide
pause   1
weather ends
noise   switch
place   hall, night, at once
enter   Beniko far left, surprised, other
enter   Nemuri near left, gentle
enter   Orika near right, sad, other, crying
enter   Rui far right, worried
pause   1
look    memory
show    photograph
You: (Nine chairs, and a photograph on one of them: nine girls on this stage. Somebody has cut out the middle one.)
hide    photograph
look    ends
music   night
Rui gentle, nodding: The best seat in the house. Who cuts that out, boss?
Nemuri gentle, other: Somebody who would like to be looked for~
pause   1.5
move    Beniko closer, slowly
Beniko determined, usual: Ready or not. Here we come.
