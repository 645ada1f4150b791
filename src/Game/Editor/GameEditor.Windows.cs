using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Draws the open window of the editor, and leads from one window to another.</summary>
public sealed partial class GameEditor
{
    private const float ScreenWidth = 480,
        ScreenHeight = 320;
    private static readonly GuiArea WholeScreen = new(0, 0, ScreenWidth, ScreenHeight),
        DialogArea = new(80, 100, 320, 140);

    /// <summary>Controls without a ground, so that the board is seen behind them.</summary>
    private static readonly GuiSkin Clear = GuiSkin.Default with { Window = Color.Clear };

    /// <summary>Lies over the window while something is asked.</summary>
    private static readonly Color Shade = Color.Parse("#35143f66");

    /// <summary>The window that is open.</summary>
    public EditorScreen Screen { get; private set; } = EditorScreen.Panel;

    /// <summary>The main panel is open, and nothing is asked.</summary>
    internal bool IsPanelOpen => Screen == EditorScreen.Panel && question is null && IsUnlocked;

    /// <summary>
    /// Draws the open window. Called in each frame by the <see cref="GuiLayer"/> beside this component.
    /// </summary>
    public void OnGui()
    {
        if (!IsUnlocked)
        {
            Gui.Window(
                0,
                DialogArea,
                "Old Level Editor Detected !  \n Please update level editor to latest version. :)",
                UnlockWindow
            );
            return;
        }

        Gui.Skin = Clear;
        Gui.Window((int)Screen + 1, WholeScreen, "", Windows[Screen]);
        if (question is { } asked)
        {
            Cover(Shade);
            Gui.Skin = GuiSkin.Default;
            Gui.Window(0, DialogArea, "", () => DrawQuestion(asked));
        }

        if (IgnoresClicks)
            Cover(Color.Clear);
    }

    /// <summary>Lays an empty button over the window, so that what lies below takes no clicks.</summary>
    /// <param name="area">null for the whole window.</param>
    internal static void Cover(Color color, GuiArea? area = null)
    {
        Gui.Skin = Clear with { Button = color };
        Gui.Button(area ?? WholeScreen, "");
    }

    private Dictionary<EditorScreen, Action> Windows => windows ??= new()
    {
        [EditorScreen.Panel] = PanelWindow,
        [EditorScreen.Pieces] = PieceWindow,
        [EditorScreen.Conveyors] = ConveyorWindow,
        [EditorScreen.Objectives] = ObjectiveWindow,
        [EditorScreen.Sticks] = StickWindow,
        [EditorScreen.Mysteries] = MysteryWindow,
        [EditorScreen.GiftBoxes] = GiftBoxWindow,
        [EditorScreen.Spiders] = SpiderWindow,
        [EditorScreen.Bugs] = BugWindow,
        [EditorScreen.RocketBoxes] = RocketBoxWindow,
        [EditorScreen.Extras] = ExtraWindow,
        [EditorScreen.Source] = SourceWindow,
        [EditorScreen.Birds] = BirdWindow,
        [EditorScreen.Honeycombs] = HoneycombWindow,
        [EditorScreen.FirstBoss] = FirstBossWindow,
        [EditorScreen.Bosses] = BossMenuWindow,
        [EditorScreen.SecondBoss] = SecondBossWindow,
        [EditorScreen.Worms] = WormWindow,
        [EditorScreen.IceBags] = IceBagWindow,
        [EditorScreen.Cones] = ConeWindow,
        [EditorScreen.IceCakes] = IceCakeWindow,
        [EditorScreen.BigBombRings] = BigBombRingWindow,
        [EditorScreen.FirstBossAttacks] = FirstBossAttackWindow,
        [EditorScreen.SecondBossAttacks] = SecondBossAttackWindow,
        [EditorScreen.Counters] = CounterWindow,
        [EditorScreen.IceCreamMachines] = IceCreamMachineWindow,
        [EditorScreen.CandyBags] = CandyBagWindow,
        [EditorScreen.JellyMonsters] = JellyMonsterWindow,
        [EditorScreen.PositiveAreas] = PositiveAreaWindow,
        [EditorScreen.BigWorms] = BigWormWindow,
        [EditorScreen.BigBombs] = BigBombWindow,
        [EditorScreen.PowerGenerators] = PowerGeneratorWindow,
        [EditorScreen.DoughnutBoxes] = DoughnutBoxWindow,
        [EditorScreen.Popsicles] = PopsicleWindow,
        [EditorScreen.HiddenObjects] = HiddenObjectWindow,
        [EditorScreen.RocketSquares] = RocketSquareWindow,
        [EditorScreen.PartyPacks] = PartyPackWindow,
        [EditorScreen.Global] = GlobalWindow,
        [EditorScreen.FromTop] = FromTopWindow,
        [EditorScreen.ColourGenerators] = ColourGeneratorWindow,
        [EditorScreen.HoneyBees] = HoneyBeeWindow,
        [EditorScreen.JamSlices] = JamSliceWindow,
        [EditorScreen.ColourStages] = ColourStageWindow,
    };

    private Dictionary<EditorScreen, Action>? windows;

    // ---- From one window to another ----

    /// <summary>Opens a window in place of the one that is open, and shows as much of the board as it needs.</summary>
    public void Open(EditorScreen next)
    {
        var isOtherPalette = (next == EditorScreen.Pieces) != (Screen == EditorScreen.Pieces);
        if (isOtherPalette)
            PickedId = "";
        Screen = next;
        ShowBoard();
        IgnoreClicks();
    }

    /// <summary>A button that opens another window in place of this one.</summary>
    private void WindowButton(float x, float y, string text, EditorScreen next, float width = 80)
    {
        if (Button(x, y, text, width))
            Open(next);
    }

    // ---- Double-clicks ----

    /// <summary>
    /// Seconds for which nothing takes a click after a window has changed: something else lies below the pointer now,
    /// and the second click of a double-click is not for it.
    /// </summary>
    internal const float DoubleClickTime = 0.3f;

    private float ignoresClicksUntil;

    internal bool IgnoresClicks => Clock.Real < ignoresClicksUntil;

    internal void IgnoreClicks() => ignoresClicksUntil = Clock.Real + DoubleClickTime;
}
