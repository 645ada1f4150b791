using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A picture for sharing that is not one of the game's own. Its file has all bytes in reverse order.</summary>
internal static class BannerFile
{
    /// <returns>Its name as a picture of the game; null if the file holds no picture.</returns>
    internal static string? Load(string filePath)
    {
        try
        {
            var bytes = File.ReadAllBytes(filePath);
            Array.Reverse(bytes);
            var name = "banner-" + Path.GetFileNameWithoutExtension(filePath);
            return PictureCatalog.Add(name, bytes) ? name : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"A banner cannot be read: {e.Message}");
            return null;
        }
    }
}
