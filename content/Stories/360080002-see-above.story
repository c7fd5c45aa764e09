title   See Above
guest   The footnote

place   park
music   bright
enter   Yomogi right, gentle
MoveCharacter Yomogi, 240, -900
show    note middle
You: (Yomogi's songbook has a page ten now: "How the second verse came about". I'm writing it. She only adds the notes.)
hide    note
You: "It was a fine spring day, and I was sitting in the park, all alone."
MoveCharacter Yomogi, 240, -200, 300, easeOutQuad
Yomogi as The footnote: One. It was raining.
weather rain
noise   rain, goes on
You: "It was raining a little. Luckily I had an umbrella."
Yomogi as The footnote: Two. On the tram. Somebody held hers over the author.
You: Who?
act     Yomogi shaking
Yomogi as The footnote: That is not relevant.
You: "Then the wind took the page for the second verse. I leapt up, and ran after it like a deer!"
show    note left
act     note floating
Yomogi as The footnote: Three. A deer would have seen the pond.
hide    note
noise   thud
You: "I fought the waves, and I saved the page!"
mood    Yomogi gentle, blushing
MoveCharacter Yomogi, 240, -200
Yomogi as The footnote: Four. The waves came up to the author's knees. The page was empty. The author knew that.
pause   1.5
You: And who pulled me out?
Yomogi as The footnote: See two.
music   ends
You: (By now the notes reach nearly to the top of the page. There is room for one more line of mine.)
You: "And then Yomogi came up."
pause   1.5
mood    Yomogi surprised
MoveCharacter Yomogi, 240, -200
Yomogi as The footnote: Five. There is no… Up where?
You: Here.
pause   1
MoveCharacter Yomogi, 240, 0, 1500, easeInOutQuad
pause   1.6
Yomogi surprised, blushing: Good evening. The letters are so LARGE up here.
You: And how was it really?
Yomogi worried, other: There are three things to know. One: I was there.
pause   1.5
Yomogi joyful, blushing: That was all of them.
music   tender
You: (She holds the umbrella over me with both hands, so I take the pencil.) And how does the verse go?
Yomogi joyful, usual, crying: It was a fine spring day, and we were sitting in the park.
The footnote: One. It was raining. Two. Nobody noticed.
