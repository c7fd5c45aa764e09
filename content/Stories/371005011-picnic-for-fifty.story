title   Picnic for Fifty

place   park
weather rain
noise   rain, goes on
music   tender
enter   Kuko middle, worried
Kuko worried: Fifty invitations! Fifty portions! And it's only a tiny bit wet!
You: (It is a quarter past one. The invitations said noon. I eat my third portion, and then, because she is looking, my fourth.)
Kuko gentle, other: There's one guest. You can have a picnic with one. You just have to chew more.
pause   1.5
noise   phone rings
You: (Behind the trees a tram has stopped. There is no stop there. The driver rings her bell.)
You: Kuko. How many people fit into a tram?
noise   ends
mood    Kuko surprised
pause   1
Kuko surprised, surprise: Forty-eight.
weather ends
music   bright
noise   crowd, goes on
You: (They come across the lawn with newspapers on their heads. The driver walks in front, and has brought her own ladle.)
noise   ends
Kuko joyful, usual, crying, jumping: Forty-eight, and you, and me! Hello hello! Mind the cake!
