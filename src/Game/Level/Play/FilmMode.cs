using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides the powers and the pause button of a level for makers of levels who want to film it.</summary>
internal static class FilmMode
{
    /// <summary>No window sets this key: whoever wants to film writes it into the settings file.</summary>
    internal static bool IsOn => Settings.GetText("isVideoRecordEnabled", "false") == "true";

    /// <summary>A lesson would show hidden buttons again, so they lose their size instead.</summary>
    internal static void HideButtons(LevelScreen screen)
    {
        if (screen.PowerPanelBottom != null)
            screen.PowerPanelBottom.LocalScale = default;
        screen.PauseButton.HideForFilm();
    }
}
