namespace Pelloria.Tools.DeviceHistories;

internal static class Folders
{
    /// <summary>Copies a folder while a game may still be writing there.</summary>
    internal static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            try
            {
                File.Copy(file, target, overwrite: true);
            }
            catch (FileNotFoundException)
            {
                // The game has renamed it since it was listed.
            }
        }
    }
}
