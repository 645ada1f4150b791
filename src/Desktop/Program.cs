using Pelloria.Engine;

namespace Pelloria.Desktop;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        Log.Written += (level, text) => Console.Error.WriteLine($"{level}: {text}");
        if (arguments is ["--render-sound", ..]) return SoundCommands.Render(arguments);
        return 0;
    }
}
