using Pelloria.Platform;
using Pelloria.Tools.WorldCheck;

// dotnet run -c Release --project tools/WorldCheck                       how fast the world behind the game is, and how fast it has to be
// dotnet run -c Release --project tools/WorldCheck -- write FILE NAME    writes until it is stopped; for tests that stop it in the middle
switch (args)
{
    case []:
        return SpeedTable.Print() ? 0 : 1;
    case ["write", var file, var name]:
        using (var world = new World(new WorldOptions { File = file, Content = "none", Log = Console.Error.WriteLine })) await Writer.Run(world, name);
        return 0;
    default:
        Console.Error.WriteLine("Without arguments: the table of speeds. write FILE NAME: writes until it is stopped.");
        return 2;
}
