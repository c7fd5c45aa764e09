title   The Empty Stage
guest   The piano
guest   The dark

place   hall, night
music   night
show    calendar
You: (The clerk has stamped his form. Then he asked for an autograph. One day is over.)
act     calendar shaking
noise   paper
hide    calendar
enter   Orine left, gentle
enter   Rui right, gentle
Rui gentle: Eighty stones say that this place is haunted.
Orine: It is not haunted. It is only listening.
Rui worried, drop: That is what I said.
noise   switch
place   hall, at once
pause   1.2
mood    Rui surprised
Rui surprised, surprise: Boss. We had nine chairs.
You: (The stage is empty. Only the tea is still there. It is warm again.)
music   tense
noise   switch
place   hall, night, at once
Rui determined: That wasn't me.
PlayVoice 720060041
The piano: Mm… five more minutes…
camera  shakes
move    Rui far right, quickly
Rui worried, blushing: Ten to one it's the wind.
Orine joyful, question: And it asks for five more minutes?
Rui worried: Twenty to one.
move    Orine closer
You: (Orine goes to the piano and lifts the lid.)
noise   door opens
music   night
enter   Nemuri middle, gentle
Nemuri gentle, sleep: Mm… it was so nicely dark in there~
Rui surprised, jumping: There's a girl in the piano!
Orine gentle, nodding: On the low F. I wondered all evening why it was so soft.
Nemuri gentle, note: I dreamed a song~ Nine are the doors… and the night is one…
mood    Rui worried
Orine surprised, surprise: I sang that this morning. It was in the room.
Nemuri joyful: It still is~
Rui gentle: And the chairs? Did you take them?
Nemuri gentle, shaking: I only take naps…
PlayVoice 720090005
The dark: Behind you!
camera  shakes
act     Rui jumping
act     Orine shaking
enter   Beniko far left, joyful, running
Beniko joyful, laughing: Hee hee! Three days! I've lived here for three whole days, and nobody looked for me!
You: Where are our chairs?
Beniko joyful, question: Guess! Cold… cold… look up!
show    chair, behind
act     chair floating
Rui joyful: On the ceiling. All nine. I take back the ghost, that's better.
hide    chair
Orine gentle, question: Why?
music   ends
pause   1
Beniko worried: To see who puts them back.
mood    Rui worried
Beniko sad: Every night I hide them. And every morning they stand in a circle, with tea. And it isn't me!
pause   1
music   tense
noise   steps
Orine determined: Hush. Down, all of you.
move    Orine and Rui down
move    Nemuri and Beniko down
noise   door shuts
pause   1.5
leave   all
look    memory
You: (Somebody walks through the dark as if it were her own kitchen. In the last row a seat folds down.)
music   tender
The dark: …and the night is one…
You: (An old voice. It sings as one hums over the dishes. Then it comes to a line that it doesn't sing.)
music   ends
noise   door shuts
pause   1.5
look    ends
noise   switch
place   hall, at once
enter   Rui far right, worried
enter   Orine right, sad, crying
enter   Nemuri left, gentle
enter   Beniko far left, worried
show    letter
You: (On the seat lies a photograph. Nine girls on this stage. The one in the middle has been cut out.)
hide    letter
music   night
Rui gentle: Who cuts out the best place?
Nemuri gentle: Somebody who would like to be looked for~
pause   1.5
mood    Beniko surprised
You: (For once Beniko doesn't laugh.)
move    Beniko closer, slowly
Beniko determined: Ready or not. Here we come.
