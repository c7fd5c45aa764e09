title   Quiet, Please

place   club room
music   tender
enter   Yomogi middle, gentle
You: (In the library one may not speak. Yomogi pushes a note across the table.)
show    letter right
You: "Good afternoon. (1)" And at the bottom: "(1) It is eight minutes past four, so strictly speaking, yes."
hide    letter
You: (I write: "What are you reading?" She needs both sides of the paper, and a second one.)
act     Yomogi nodding
pause   1
show    letter right
You: "A novel. (2) (2) It is sad. (3) (3) I have read the end first, so as to be prepared. (4)"
You: (There is no four at the bottom. I turn the note over. I look under the table.)
hide    letter
pause   1.5
Yomogi joyful, other, blushing: Made you look.
You: (It is her first joke. She has to leave the room, because she can't stop laughing. I keep the note.)
