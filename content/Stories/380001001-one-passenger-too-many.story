title   One Passenger Too Many
guest   The driver

place   street, night
music   night
enter   Hinori left, joyful
enter   Yomogi right, gentle
Yomogi gentle: There are three things to know about the night tram. One: it runs in a circle.
Hinori joyful, jumping, heart: I love it!
Yomogi worried, other: Two: on Sunday it runs for the last time. Nobody uses it.
The driver: Nobody isn't true. Last night I sold four tickets and had five heads.
mood    Hinori surprised
Hinori surprised, surprise: A stowaway!
Yomogi determined, shaking: A mistake in counting.
place   seaside, night
noise   crickets, goes on
enter   Hinori far left, determined, other
enter   Yomogi far right, determined
You: (So we ride along and count. At the harbour there are six of us. At the lighthouse seven, and nobody has got in.)
Yomogi worried: I have made a table. The table is wrong. Tables aren't wrong!
Hinori worried, question: He's the one by the window, isn't he? With the hat?
pause   1.5
You: (We turn round. On the window seat lies a ticket. It is for a stop that isn't on the map.)
show    letter
Yomogi surprised: "Lantern Hill." That line was closed before I was born.
hide    letter
noise   phone rings
The driver: Last stop! All change!
You: (He rings the bell. Somebody pulls the cord from the inside, once, as one says "thank you".)
Hinori determined, usual: Tomorrow we bring Nemuri. She knows people like that!
