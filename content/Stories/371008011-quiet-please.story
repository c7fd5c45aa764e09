title   Quiet, Please

place   library
music   tender
enter   Yomogi middle, gentle
You: (You mustn't talk in the library, so Yomogi pushes a note across the table.)
show    note right
You: "Good afternoon (1)." And at the bottom: "(1) As of eight minutes past four."
hide    note
You: (I write: "What are you reading?" She fills both sides, and asks me for more paper.)
act     Yomogi nodding
noise   paper
pause   1
show    note right
You: "A novel (2)." Below that: "(2) Sad (3)." And below that: "(3) I have read the end first, to be prepared (4)."
hide    note
You: (There is no four. I turn the note over. I look under the table. I look under the other table.)
mood    Yomogi gentle, other, blushing
pause   1.5
noise   paper
show    note right
You: "(4) Made you look."
hide    note
pause   1
Yomogi joyful, laughing: Pff…
noise   running
leave   Yomogi, running
noise   door shuts
You: (She has to leave the room. I can hear her laughing as far as the tram stop.)
