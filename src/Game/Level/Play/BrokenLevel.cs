using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads the player back to the map from a level that cannot be read, and says so there.</summary>
internal static class BrokenLevel
{
    internal static void Leave(LevelException fault)
    {
        var screen = LevelScreen.Instance!;
        var level = $"Level {UserProfile.CurrentLevel} ({screen.LevelName}, {screen.LevelForm})";
        Log.Error($"{level} cannot be played. {fault.Message}");

        // The next try gets another form of the level, if there is one.
        LevelReader.Instance!.MarkFaulty();
        // A reader removes itself only when the board stands.
        EngineObject.Destroy(LevelReader.Instance!);
        screen.Abandon();

        var popup = ScreenStack.Instance.ShowMessage("txt_error", "msg_levelError");
        if (GameEditor.IsMakingLevels && popup != null)
            ShowFaultToCreator(popup, fault);
    }

    /// <summary>Tells somebody who makes levels what is wrong.</summary>
    private static void ShowFaultToCreator(CommonPopup popup, LevelException fault)
    {
        if (popup.ContentText != null)
            popup.ContentText.Text = fault.Message;
        // The editor's window for choosing a level may still be open.
        WindowPlanes.LiftToOrder(popup.Object, 1);
    }
}
