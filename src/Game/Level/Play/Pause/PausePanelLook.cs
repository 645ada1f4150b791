using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows whether the pause panel of a level is open, and whether sound and music are on.</summary>
internal sealed class PausePanelLook(LevelSettingsPanel panel)
{
    /// <summary>Drawing orders. The open panel lies on the plane of the windows, below all of them.</summary>
    private const byte BoardPlane = 0,
        WindowPlane = 1;
    private const int OrderOnBoard = 4,
        OrderBelowWindows = -500;

    internal const string MainButton = "btn-settings-main";

    internal void ShowContent(bool open)
    {
        // The open panel covers the stars, the praise and whatever still flies over the board.
        var group = panel.Object.Require<SortingGroup>();
        (group.Plane, group.SortingOrder) = open ? (WindowPlane, OrderBelowWindows) : (BoardPlane, OrderOnBoard);
        if (panel.Content != null)
            panel.Content.SetActive(open);
        if (panel.Shade != null)
            panel.Shade.SetActive(open);
    }

    internal void ShowMainButton()
    {
        var picture = panel.Object.Find(MainButton) is { } button ? button.Get<ImageView>() : null;
        if (picture != null)
            picture.Sprite = panel.IsOpen ? "btn-play" : "btn-pause";
    }

    internal void ShowSwitches()
    {
        if (panel.Content == null)
            return;
        SetPicture("btn-sound", AudioManager.IsSoundOn ? "btn-sound-on" : "btn-sound-off");
        SetPicture("btn-music", AudioManager.IsMusicOn ? "btn-music-on" : "btn-music-off");
    }

    private void SetPicture(string button, string picture)
    {
        var found = panel.Content!.Find(button);
        if (found != null)
            found.Require<ImageView>().Sprite = picture;
    }
}
