title   One Warm Chair
guest   The box
guest   One of them
guest   Another of them
guest   A third one
guest   Sayo

place   hall
weather snow, behind
music   tense
enter   Yomogi far left, determined
enter   Rui near left, gentle
enter   Nemuri far right, gentle
You: (Morning. We've looked for him all night. The snow has covered every step but our own.)
Beniko as The box: I've looked in all the places where I'd be! He isn't in a single one!
enter   Beniko near right, sad
Beniko sad: And this place is the BEST. Nobody sees you, and everybody needs you. All those years, and nobody's ever looked in!
Nemuri gentle, sleep: Mm… I dreamed of cups… four hundred of them… and somebody dried them from the inside out~
Rui gentle: That's the washing-up we ran away from. Even money.
Yomogi determined, other: Point one: he has our letter over his door. Point two: he has built our stage, down to the squeak.
Yomogi determined: So he knew it well, forty years ago. Point three: this is everybody who was there.
show    photograph
You: (Nine girls, and a hole in the middle. Yomogi has looked at it every day for a hundred days.)
pause   1
Yomogi surprised, usual: There are nine on it.
music   ends
pause   1.5
Yomogi surprised, surprise: Then who TOOK it?
hide    photograph
mood    Rui surprised
mood    Beniko surprised, other
music   tender
Yomogi sad, crying: It takes ten. I have described their shoes. And I have left out the source.
Beniko sad: He stood in front of all of them. You can't hide any better than that.
Rui gentle, other: Then take his place for a moment, boss. Nine friends. One middle. And each of them asks you, on the quiet, whose it is.
You: And what do I say?
pause   1.5
Rui worried, usual: Heads, boss. To all nine.
Yomogi surprised, other: So that is why the old ladies all knew it by heart. "There is one place in the middle. It is yours."
Rui sad: Everybody wins. It's the one bet that nobody can ever pay.

place   hall
weather snow, behind
music   cheeky
enter   Chiyori far left, determined
enter   Kazane near left, determined
enter   Kuko near right, determined
enter   Orika far right, gentle
You: (His nine would love to go and look for him. But then somebody would have to be the first through the door.)
show    chair
Kuko determined: So we'll practise! Here! One chair, right by the stove! For nine!
pause   1.5
You: (After half an hour nobody has sat down. By now it's the warmest chair in the mountains.)
hide    chair
Chiyori surprised, other: They have never quarrelled! One must teach them from the very BEGINNING! Kazane! Insult one!
Kazane determined, jumping: You're SLOW! And your crown's a cake tin!
Chiyori sulking, blushing, anger: That's… Excellent! And now one stamps one's foot!
noise   thud
Kazane surprised, shaking: I felt that from HERE!
noise   applause
One of them: Most instructive. Thank you for taking the trouble.
Kuko worried, drop: It's no use! They're taking NOTES!
music   ends
Orika gentle: May I try?
pause   1.5
camera  shakes
Orika determined, shaking: That is MY chair!
mood    Chiyori surprised, usual
mood    Kazane surprised, other
mood    Kuko surprised
pause   2
Orika joyful, other, blushing: Oh. How refreshing.
One of them: Actually…
pause   1.5
One of them: …I have been cold since November.
noise   thud
You: (Somebody has dropped a spoon.)
Another of them: You sat there last time! In MARCH!
A third one: I've wanted to say that since March!
music   bright
camera  shakes
You: (And then it all comes out: blankets, window seats, a birthday two years ago. Nine chairs fall over.)
Kuko joyful, crying, heart: They're quarrelling! All nine of them! Oh, isn't it LOVELY?
Chiyori joyful, crying: The little one has stamped her foot! She's got that from ME!
noise   running
noise   thud
You: (They all run for the door, and each of them wants to be first. Now they're stuck in it.)
Kazane joyful, usual, jumping: A false start! All nine! I'm so PROUD!

place   backstage
music   cheeky
enter   Kuko middle, joyful
enter   Yomogi far left, gentle
enter   Nemuri far right, gentle, other
show    phone right
You: (Before we go on looking, Kuko has to ring up home. She wants to know whether Sayo has eaten.)
Kuko joyful, note: Hello hello! There's soup in the blue pot! Have you had any?
Sayo: Thank you, dear. It was just enough for the two of us.
mood    Yomogi surprised
Kuko joyful, question: Which two?
Sayo: Me, and the one you left here for the cups. He hasn't said a word since yesterday.
music   ends
pause   1
Kuko worried, other: But we're all HERE! I've counted us! TWICE!
Sayo: He's very thorough. He dries them from the inside out.
pause   1.5
mood    Kuko surprised
You: (Very slowly, all of us turn round to Nemuri.)
pause   1
Nemuri surprised, usual: Mm… did I miss something~
