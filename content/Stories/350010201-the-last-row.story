title   The Last Row
guest   The baker

place   hall
music   cheeky
You: (Ninety-one days. We have one key, one line of a song, and a photograph with a hole in it.)
enter   Yomogi left, determined, other
enter   Kazane far right, determined
enter   Kuko right, joyful
Yomogi determined: Eight faces. Point one: all of them are forty years older now.
Kazane sulking, other: We could be quick about it, or we could be Yomogi!
Yomogi sulking, usual: Point two: the second from the left has flour on her shoes.
mood    Kuko surprised, other
pause   1
Kuko surprised, jumping, surprise: I know those shoes! They sell me my buns!
noise   running
leave   Kuko, running

place   café
music   bright
noise   door opens
enter   Kuko right, joyful
enter   Yomogi far left, gentle
enter   Kazane far right, determined
Kuko joyful, note: Hello hello! Nine buns, please! And were you ever young?
The baker: Nine buns. That's all you'll get.
show    letter left
mood    Kuko worried, other
You: (I put the photograph on the counter. She doesn't look at it. She doesn't look at it very hard.)
hide    letter
The baker: I don't talk about that.
Kazane determined, other: For how long? I'll time it!
pause   2
The baker: We were nine, and we fell out over one step to the left.
Kazane joyful, nodding: Seven seconds!
noise   running
enter   Hinori left, running, joyful
Hinori joyful, jumping: Found you! I was at the fish market! Twice! What's happening?
The baker: You there. You stand exactly as she did. As if the floor were hot.
mood    Hinori surprised, other
Hinori surprised, question: As who did?
music   tense
show    key middle
The baker: Number five. I'll give it to whoever can tell me one thing. Which of us was the best?
hide    key
Yomogi determined, other: The programme names a soloist. Page two.
The baker: Wrong.
Kazane determined, usual: Whoever was there first! In the morning!
The baker: Wrong.
Hinori joyful, heart: You!
The baker: Flattery. And wrong.
music   ends
mood    Yomogi worried, usual
pause   1
move    Kuko closer, slowly
Kuko worried, question: Who did the dishes?
pause   2
music   tender
Kuko gentle: After the show, I mean. Nine cups. Somebody must have stayed behind.
You: (For the first time the old woman looks at the photograph. She looks at the hole.)
The baker: She did. Every night. And we were so busy being angry with her that we never once dried a cup.
mood    Hinori sad, other
mood    Kazane sad
show    key
act     key floating
The baker: Take it. Tell nobody that I cried. It's the onions.
hide    key
Yomogi gentle, crying: There are no onions in a bakery. I shall leave that out.
music   cheeky
Kuko joyful, usual: But these are ten buns! We said nine!
The baker: The tenth is for the one who carries the chairs. She never eats enough.
music   ends
mood    Kazane surprised
mood    Hinori surprised
pause   1
Kuko surprised, surprise: You know who it is!
noise   door shuts
You: ("Closed", says the sign. It is eleven in the morning.)
