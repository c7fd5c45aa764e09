title   Thrown Out

place   street
music   cheeky
enter   Yomogi middle, gentle
You: (Ten in the morning. Yomogi is standing in front of the library, and doesn't go in.)
Yomogi gentle, nodding: There are three things to know. One: it is open. Two: I am banned until noon.
You: YOU?
Yomogi worried, other, blushing: I laughed on the stairs. They keep a book of people who do such things.
show    note right
You: "Page sixty. Tsuda, Yomogi. Laughed. Quarter past four. No reason given."
hide    note
You: That's awful. I'll go in and explain.
music   ends
Yomogi determined, usual, shaking: You will do nothing of the kind!
pause   1.5
music   tender
Yomogi joyful, crying: I am in a BOOK. It has a page number.
pause   1.5
You: And the third thing?
Yomogi gentle, other: "No reason given" is a mistake. I have handed in a correction.
noise   paper
show    note right
You: "Reason (1)." And at the very bottom: "(1) Was sitting opposite."
