using System.Runtime.CompilerServices;

namespace Pelloria.Platform.Tests;

internal static class Sources
{
    internal static string Root { get; } = Find();

    private static string Find([CallerFilePath] string here = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../.."));
}
