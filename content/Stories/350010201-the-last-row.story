title   The Last Row
guest   The baker

place   hall
music   cheeky
show    photograph
You: (Ninety-one days left. We've got one key out of nine, one line of a song, and a photograph with a hole in it.)
hide    photograph
enter   Yomogi middle, determined, other
enter   Kazane far left, determined
enter   Kuko far right, joyful
Yomogi determined: Eight girls, eight keys. Point one: all of them are forty years older now.
Kazane sulking, other: Nine days! And she has got as far as the SHOES!
Yomogi sulking, usual: Point two: the second from the left has flour on hers.
mood    Kuko surprised
pause   1
Kuko surprised, jumping, surprise: I know those shoes! They sell me my buns!
noise   running
leave   Kuko, running

place   café
music   bright
noise   door opens
enter   Kuko near right, joyful
enter   Yomogi far right, gentle
enter   Kazane far left, determined
Kuko joyful, note: Hello hello! Nine buns, please! And did you ever dance?
The baker: Nine buns. That's all you'll get.
mood    Kuko worried, other
show    photograph
You: (I put the photograph on the counter. She doesn't look at it. She doesn't look at it very hard.)
hide    photograph
The baker: I don't talk about that.
Kazane determined, other: For how long? I'll time it!
pause   2
The baker: There were nine of us. We fell out over who stands in the middle. Each of us locked her door and kept the key.
Kazane joyful, nodding: Seven seconds!
noise   running
enter   Hinori near left, running, joyful
Hinori joyful, jumping: Found you! I was at the fish market! Twice! What's happening?
The baker: You there. You stand just like our number one. As if the floor were hot.
Hinori surprised, other, question: Was she lost as well?
The baker: Always. Now she drives the tram. It has rails.
music   tense
show    key
pause   1
The baker: Number five. Whoever can tell me which of us was the best may have it.
hide    key
Yomogi determined, other: The programme names a soloist. Page two.
The baker: Wrong.
Kazane determined, usual: The first one there! In the morning! By how many seconds?
The baker: Wrong.
Hinori joyful, heart: You! I think!
The baker: Flattery. And wrong.
music   ends
mood    Yomogi worried, usual
pause   1
move    Kuko closer, slowly
Kuko worried, question: Who did the dishes?
pause   2
music   tender
Kuko gentle: After the show, I mean. Nine cups. Somebody must have stayed behind.
show    photograph
You: (Now she does look at the photograph. She looks at the hole.)
hide    photograph
The baker: She did. Every night. And we were so busy being angry with her that we never once dried a cup.
mood    Hinori sad, other
mood    Kazane sad
show    key
act     key floating
The baker: Take it. Tell nobody that I cried. It's the onions.
hide    key
Yomogi gentle, crying: There are no onions in a bakery. I shall leave out the footnote.
music   cheeky
Kuko joyful, usual: But these are ten buns! We said nine!
The baker: The tenth is for the one who carries the chairs. She never eats enough.
music   ends
mood    Kazane surprised
mood    Hinori surprised
pause   1
Kuko surprised, surprise: You've been feeding her? Then you know who she is!
noise   door shuts

place   street
enter   Kuko near left, worried
enter   Yomogi far left, worried
enter   Hinori near right, surprised, other
enter   Kazane far right, surprised
You: (The sign says "Closed". It's eleven in the morning.)
pause   1
noise   paper
music   night
show    note
You: (There's a list under the buns. Six names, six addresses, and every one has been corrected, over and over.)
mood    Kuko sad
You: (The seventh name has no address. Somebody crossed it out, and then wrote it in again: Sayo.)
