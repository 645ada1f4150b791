using Pelloria.Tools.PlayRecord;

// Shows whether a change of the code changes play: the same random boards and moves, written down by both builds.
// dotnet run -c Release --project tools/PlayRecord -- some/file.txt [--boards 150] [--moves 12] [--seed 1]
// dotnet run -c Release --project tools/PlayRecord -- --compare before.txt after.txt
// With --seen it plays levels of the road instead, each from the map, and writes down all that is seen and heard.
// With 300 moves it goes on through results, map, rescues and shop.

if (args is ["--compare", var before, var after]) return Comparison.Print(before, after);

const int betweenLevels = 21, lastLevel = 2120;
var (file, boards, moves, seed, isSeen) = ("", 150, 12, 1, false);
for (var i = 0; i < args.Length; i++)
{
    if (args[i] == "--boards") boards = int.Parse(args[++i]);
    else if (args[i] == "--moves") moves = int.Parse(args[++i]);
    else if (args[i] == "--seed") seed = int.Parse(args[++i]);
    else if (args[i] == "--seen") isSeen = true;
    else file = args[i];
}

if (file.Length == 0)
{
    Console.Error.WriteLine("Which file? Give it a place outside the repository.");
    return 2;
}

using var record = new StreamWriter(file) { NewLine = "\n" };
for (var i = seed; i < seed + boards; i++)
    record.Write(isSeen ? SeenPlay.Run((i - 1) * betweenLevels % lastLevel + 1, moves, i) : RecordedPlay.Run(i, moves));
return 0;
