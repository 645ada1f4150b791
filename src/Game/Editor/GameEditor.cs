using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level editor, with which designers make the levels of the game. It has the level itself
/// (<see cref="EditorLevel"/>), its board as scene objects, and windows that are drawn anew in each frame. `Document`
/// reads and writes the files, `Board` has the cells, `Things` the settings of each thing.
/// </summary>
public sealed partial class GameEditor : EditorLevel
{
    private const float ScreenWidth = 480,
        ScreenHeight = 320;
    private static readonly GuiArea WholeScreen = new(0, 0, ScreenWidth, ScreenHeight),
        DialogArea = new(80, 100, 320, 140);

    /// <summary>
    /// Whether the program was started to make levels, which it says before the first scene. Nothing of a player is
    /// read, written or sent then.
    /// </summary>
    public static bool IsMakingLevels;

    /// <summary>Controls without a ground, so that the board is seen behind them.</summary>
    private static readonly GuiSkin Clear = GuiSkin.Default with { Window = Color.Clear };

    /// <summary>Lies over the window while something is asked.</summary>
    private static readonly Color Shade = Color.Parse("#35143f66");

    private EditorScreen screen = EditorScreen.Panel;

    /// <summary>The window that is open.</summary>
    public EditorScreen Screen => screen;

    /// <summary>The main panel is open, and nothing is asked.</summary>
    internal bool IsPanelOpen => screen == EditorScreen.Panel && question is null && isUnlocked;

    protected override void OnCreate()
    {
        isTapToFireOn = Settings.GetInt(PieceTaps.TapToFireKey) != 0;
        DeviceScreen.Window.Widen(true);
        SetUpCamera();
        LoadLevel();
        Shut();
    }

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    protected override void OnDestroy()
    {
        Stage.Current.View.HalfHeight = usualHalfHeight;
        DeviceScreen.Window.Widen(false);
    }

    /// <summary>
    /// Draws the open window. Called in each frame by the <see cref="GuiLayer"/> beside this component.
    /// </summary>
    public void OnGui()
    {
        if (!isUnlocked)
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
        Gui.Window((int)screen + 1, WholeScreen, "", Windows[screen]);
        if (question is { } asked)
        {
            Cover(Shade);
            Gui.Skin = GuiSkin.Default;
            Gui.Window(0, DialogArea, "", () => QuestionWindow(asked));
        }

        if (IsShut)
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

    /// <summary>Opens a window in place of the one that is open, and shows as much of the board as it needs.</summary>
    public void Open(EditorScreen next)
    {
        screen = next;
        ShowBoard();
        Shut();
    }

    private void OpenPanel() => Open(EditorScreen.Panel);

    /// <summary>A button that leads back to another window.</summary>
    private void Back(float x, float y, string text, EditorScreen to = EditorScreen.Extras)
    {
        if (Press(x, y, text))
            Open(to);
    }

    // ---- Double-clicks ----

    /// <summary>
    /// Seconds for which nothing takes a click after a window has changed: something else lies below the pointer now,
    /// and the second click of a double-click is not for it.
    /// </summary>
    internal const float ShutTime = 0.3f;

    private float shutUntil;

    internal bool IsShut => Clock.Real < shutUntil;

    internal void Shut() => shutUntil = Clock.Real + ShutTime;
}
