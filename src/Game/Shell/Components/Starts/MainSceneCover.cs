using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Covers the first moment of the main scene with a picture of its own. For other editions: here the
/// <see cref="SplashScreen"/> stays until the scene is drawn.
/// </summary>
public sealed class MainSceneCover : Component
{
    /// <summary>Stored under this key, which ends with a space: the number of the picture.</summary>
    private const string PictureKey = "LoadingIcecream ";

    /// <summary>Parts of the first child, numbered from 1.</summary>
    private const string Pictures = "LoadingScreen-Content/Loading-Content-";

    private const float ShowTime = 0.6f;

    /// <summary>
    /// Easter is the only season whose cover has numbered pictures. While seasons are switched off, every cover has
    /// them, except in summer. Without them the cover shows only what its template shows by itself.
    /// </summary>
    private static bool HasNumberedPicture
    {
        get
        {
            var isEaster = Seasons.Current.Contains("Easter");
            var isSummer = Seasons.Current.Contains("Summer");
            return Seasons.AreOn ? isEaster : !isSummer;
        }
    }

    protected override void OnStart()
    {
        if (HasNumberedPicture && Object.Children is [var first, ..])
            first.ShowPart(Pictures + Settings.GetInt(PictureKey, 1), true);
        CallLater(nameof(End), ShowTime);
    }

    public void End() => Destroy(Object);

    public void HidePicture()
    {
        if (Object.Children is [var first, ..])
            first.SetActive(false);
    }
}
