using System.Runtime.CompilerServices;

namespace Pelloria.Platform.Tests;

/// <summary>Finds the project's own files, such as the content of the game.</summary>
internal static class Sources
{
    /// <summary>The folder with the sources of the whole project.</summary>
    internal static string Root { get; } = Find();

    private static string Find([CallerFilePath] string here = "") =>
        // This file lies in tests/Platform.Tests.
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../.."));
}
