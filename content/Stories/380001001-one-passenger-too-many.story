title   One Passenger Too Many
guest   The driver

place   street, night
music   night
enter   Hinori left, joyful
enter   Yomogi right, gentle
Yomogi gentle: There are three things to know about the night tram. One: it goes round in a circle.
Hinori joyful, jumping, heart: Like me! I love it!
Yomogi worried, other: Two: on Sunday it runs for the last time. The council says that nobody uses it.
The driver: Nobody? Last night I sold four tickets and counted five heads.
Hinori surprised, surprise: A stowaway!
Yomogi determined, usual, shaking: An error of addition. Three: I have brought squared paper.
noise   phone rings

place   tram, night
music   cheeky
enter   Hinori left, joyful, other
enter   Yomogi right, determined
You: (At the harbour there are four of us, with the driver. At the lighthouse there are five. The doors haven't opened.)
Yomogi determined, other, nodding: Again, slowly. The driver, you, Hinori, myself, and the gentleman with the hat. Five.
music   ends
pause   1.5
Yomogi surprised, surprise: Which gentleman with the hat?
mood    Hinori surprised
camera  shakes
Hinori worried, question: By the window! He nodded at me! I nodded BACK!
music   tense
You: (There is nobody by the window. But the seat is warm, and somebody has left a ticket on it.)
show    note middle
Yomogi worried, usual: "Lantern Hill, single." That stop was closed before I was born.
hide    note

place   street, night
noise   phone rings
enter   Hinori left, worried, other
enter   Yomogi right, worried, other
The driver: Last stop! All change! Good night!
noise   switch
music   ends
pause   1.5
noise   phone rings
You: (The tram stands there in the dark. Then somebody inside rings the bell, once, the way one says "thank you".)
Yomogi worried, drop: There is no column for that.
pause   1
Hinori determined, usual, jumping: Then we need somebody who knows people like him! We need Nemuri!
