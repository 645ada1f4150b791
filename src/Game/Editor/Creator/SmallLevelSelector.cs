using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small window over the game, for makers of levels, with which they go to any level, play it or open it in the
/// editor.
/// </summary>
public sealed class SmallLevelSelector : Component
{
    private static readonly GuiArea WindowArea = new(X: 10, Y: 30, Width: 155, Height: 80),
        OpenButtonArea = new(X: 10, Y: 50, Width: 20, Height: 20);

    /// <summary>Whether the window is open; otherwise there is only its button. Kept from scene to scene.</summary>
    private static bool isOpen;

    private readonly DoubleClickGuard clicks = new();

    private LevelNumberField? numberField;

    protected override void OnCreate()
    {
        if (!GameEditor.IsMakingLevels)
        {
            Destroy(this);
            return;
        }

        Object.GetOrAdd<GuiLayer>().ScreenSize = new Vector2(320, 480);
        numberField = new LevelNumberField(Object);
    }

    public void OnGui()
    {
        if (isOpen)
            Gui.Window(id: 0, WindowArea, "Level Selector", () => DrawWindow(numberField!));
        else if (Gui.Button(OpenButtonArea, ""))
            SetOpen(true);
        clicks.Protect(WindowArea);
    }

    private void SetOpen(bool open)
    {
        isOpen = open;
        // The second click of a double-click would press what is in the button's place now: "Pre" in the open window,
        // or a level of the map behind the closed one.
        clicks.Start();
    }

    private void DrawWindow(LevelNumberField number)
    {
        if (Gui.Button(new GuiArea(130, 5, 20, 20), "X"))
            SetOpen(false);
        if (Gui.Button(new GuiArea(5, 30, 50, 20), "Pre"))
            number.SetLevel(Math.Max(UserProfile.CurrentLevel - 1, 1));
        number.Draw(new GuiArea(60, 30, 35, 20));
        if (Gui.Button(new GuiArea(100, 30, 50, 20), "Next"))
            number.SetLevel(UserProfile.CurrentLevel + 1);
        if (Gui.Button(new GuiArea(5, 55, 70, 20), "Edit"))
            OpenEditor();
        if (Gui.Button(new GuiArea(80, 55, 70, 20), "Play"))
            StartGame();
    }

    private static void OpenEditor()
    {
        EditedLevel.FollowCurrentLevel();
        // The editor opens the form that is being played, such as "12_SP": it goes by the name alone.
        EditedLevel.MoveFormIntoName();
        Scenes.Load("GameEditor");
    }

    /// <summary>Plays the chosen level, also in place of one that is running.</summary>
    internal static void StartGame()
    {
        EditedLevel.FollowCurrentLevel();
        if (ScreenStack.Instance.PeekScreenName() == ScreenNames.Level)
            ChosenLevelStart.ReplaceLevel();
        else
            ChosenLevelStart.OpenFromMap();
    }
}
