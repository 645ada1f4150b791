using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The screen over the whole window on which films about other games are shown. While it is open the game below stands
/// still, and has no banner for other games.
/// </summary>
/// <param name="screen">The object with the film and its buttons.</param>
/// <param name="content">Holds that object.</param>
internal sealed class HouseVideoScreen(SceneObject screen, SceneObject content)
{
    /// <summary>Seconds that the parts of the screen need until they are ready.</summary>
    private const float SetupTime = 3;

    /// <summary>
    /// Activates the screen for a while, invisibly, so that all its parts are ready when a film is to be shown.
    /// </summary>
    internal IEnumerator<Wait> SetUp(Action whenReady)
    {
        content.LocalScale = Vector3.Zero;
        screen.SetActive(true);
        yield return Wait.Seconds(SetupTime);
        screen.SetActive(false);
        content.LocalScale = Vector3.One;
        whenReady();
    }

    internal void Open()
    {
        GamePause.Start();
        screen.SetActive(true);
        if (OtherGamesBannerController.Instance != null)
            OtherGamesBannerController.Instance.Room.SetFilmShown(true);
    }

    internal void Close()
    {
        screen.SetActive(false);
        GamePause.End();
        if (OtherGamesBannerController.Instance != null)
            OtherGamesBannerController.Instance.Room.SetFilmShown(false);
    }
}
