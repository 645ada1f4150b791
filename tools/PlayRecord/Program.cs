using Pelloria.Tools.PlayRecord;

// Shows whether a change of the code changes play: the same random boards and moves, written down by both builds.
// dotnet run -c Release --project tools/PlayRecord -- some/file.txt [--boards 150] [--moves 12] [--seed 1]
// dotnet run -c Release --project tools/PlayRecord -- --compare before.txt after.txt

if (args is ["--compare", var before, var after]) return Comparison.Print(before, after);

var (file, boards, moves, seed) = ("", 150, 12, 1);
for (var i = 0; i < args.Length; i++)
{
    if (args[i] == "--boards") boards = int.Parse(args[++i]);
    else if (args[i] == "--moves") moves = int.Parse(args[++i]);
    else if (args[i] == "--seed") seed = int.Parse(args[++i]);
    else file = args[i];
}

if (file.Length == 0)
{
    Console.Error.WriteLine("Which file? Give it a place outside the repository.");
    return 2;
}

using var record = new StreamWriter(file) { NewLine = "\n" };
for (var i = 0; i < boards; i++) record.Write(RecordedPlay.Run(seed + i, moves));
return 0;
