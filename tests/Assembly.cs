// One game runs at a time in a process, as for a player: its services are found by type.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
