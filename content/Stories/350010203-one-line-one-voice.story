title   One Line, One Voice

place   practice room
music   bright
enter   Kazane far left, determined
enter   Hinori near left, joyful
enter   Orika near right, gentle
enter   Chiyori far right, joyful, other
You: (Ten days left. The song has nine lines, and we've got eight. Where Sayo's should be, everybody counts to four.)
Kazane determined, other: One, two, three, four! And on!
Hinori joyful, jumping: I love the counting bit!
show    tea
Chiyori sulking: One has written to this Sayo Shiomi three times! One has received three cups of tea!
hide    tea
Orika worried: It isn't empty there. Can't you hear it? It goes…
music   ends
pause   1
music   tender
look    dream
Orika gentle, other: …and one, who is still on her way…
look    ends
mood    Kazane surprised
mood    Hinori surprised, other
pause   1.5
Chiyori sad, crying: It is for one voice. One hears that at once.
Kazane determined, usual: Then it's Orika's! Hands up! Three seconds!
act     Chiyori nodding
act     Kazane nodding
pause   1
Hinori joyful, usual: Of course! It's yours! You'll be in the middle! It's… great! I think!
You: (They all agree. In ninety days they have never once agreed. It's the worst sound I've heard in here yet.)
leave   Hinori, walking
Orika worried, question: Those are slow steps. She doesn't have slow steps.
pause   1
Kazane worried, other: Nine seconds to the door. She never needs nine seconds.

place   hall, night
music   night
noise   rain, goes on
enter   Orika middle, gentle
You: (That night Orika sings the line to the hall, alone. Four hundred seats, and nobody coughs.)
Orika gentle, other: That was perfect.
pause   1.5
Orika sad: How dreadful.
noise   running
move    Orika left, quickly
enter   Kazane right, running, worried
Kazane worried: Hinori is gone! Three hours! She wanted to buy you flowers!
Orika surprised, usual, surprise: In the dark? In the rain? She can't find the way home in sunshine.
Kazane sad, other: I've run every street! Twice! I'm fast enough! I just can't HEAR her!
noise   thunder
camera  shakes
leave   all, running

place   seaside, night
weather rain
music   ends
enter   Orika right, worried
Orika worried: Hush. Let me listen.
pause   2
Orika sad, crying: Nothing. Only rain. It is too far for my ears. One would have to be…
pause   1.5
You: Loud.
mood    Orika surprised, other
pause   1
still   one line in the rain
camera  shakes
Orika determined: HINORI!
pause   2
still   ends
Hinori: …I'm HERE! Is this the right sea?
music   tender
noise   running
enter   Hinori left, running, joyful, crying
Hinori joyful, crying: I heard you! I was lost, and I stood still, and I listened! It works!
Orika joyful, crying: I shouted, Hinori. I really shouted. It's wonderful.
Hinori sad, other, drop: I had flowers. I think the sea has them now.
weather ends
noise   ends
Orika gentle: I don't want the line, Hinori. It isn't mine.
Hinori worried, question: But everybody's hand was up! Even mine! I think!
Orika gentle, usual: At night somebody sets out our chairs, and hums. Just before that line she always stops.
pause   1
Hinori surprised, surprise: Our chairs? That's SAYO?
Orika gentle, other: She is still on her way. I think she has got as far as the last row.
pause   1
Hinori determined, usual, jumping: Then nobody sings it! We count to four, and we leave the door open!
