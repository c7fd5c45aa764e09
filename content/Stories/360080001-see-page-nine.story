title   See Page Nine

place   club room
music   tender
enter   Yomogi right, gentle
You: (Yomogi has lent me her songbook. It has two hundred pages. I've been looking for the songs since breakfast.)
Yomogi gentle, nodding: There are three things to know about it. One: the footnotes are complete.
show    note left
You: "Note 1: Here Hinori starts before the piano. Note 2: See also: all other songs."
hide    note
You: And the songs themselves?
Yomogi worried, blushing, drop: Two: they are to follow.
You: Since when?
Yomogi sad, other: Since the third form. One may only write down what one can prove.
You: But there is a line on page nine.
music   ends
Yomogi surprised, surprise, shaking: There is a SMUDGE on page nine!
You: It's pencil. "The seat beside me is taken." No number, no source.
pause   1.5
Yomogi sad: I did look for evidence. In the canteen, and on two school outings. Then I erased it.
pause   1
You: (The sofa is made for three. She sits at its very end, with her bag beside her. I put the bag on the floor.)
noise   thud
camera  closer, slowly
pause   1.5
Yomogi surprised, blushing: You are… One moment. Please don't move. I need a pencil.
music   tender
show    note left
You: (Now there is a small number behind the line. And at the foot of the page: "Confirmed. Twenty to five.")
hide    note
Yomogi joyful, usual, crying: Three: there should be a second verse. Are you free until six?
