using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The windows of the editor. One is open at a time.</summary>
public enum EditorScreen
{
    Panel,
    Pieces,
    Conveyors,
    Objectives,
    Sticks,
    Mysteries,
    GiftBoxes,
    Spiders,
    Bugs,
    RocketBoxes,
    Extras,
    Source,
    Birds,
    Honeycombs,
    FirstBoss,
    Bosses,
    SecondBoss,
    Worms,
    IceBags,
    Cones,
    Rings,
    BigBombRings,
    FirstBossAttacks,
    SecondBossAttacks,
    Counters,
    IceCreamMachines,
    CandyBags,
    JellyMonsters,
    PositiveAreas,
    BigWorms,
    BigBombs,
    PowerGenerators,
    DoughnutBoxes,
    Popsicles,
    HiddenObjects,
    RocketSquares,
    PartyPacks,
    Global,
    FromTop,
    ColourGenerators,
    HoneyBees,
    JamSlices,
    ColourStages,
}

/// <summary>
/// The level editor: the level itself (<see cref="EditorLevel"/>), its board as scene objects, and windows that are drawn
/// anew in each frame. `Document` reads and writes the files, `Board` has the cells, `Things` the settings of each thing.
/// </summary>
public sealed partial class GameEditor : EditorLevel
{
    private const float ScreenWidth = 480, ScreenHeight = 320;
    private static readonly GuiArea WholeScreen = new(0, 0, ScreenWidth, ScreenHeight), DialogArea = new(80, 100, 320, 140);

    /// <summary>The program was started to make levels. Nothing of a player is read, written or sent then.</summary>
    public static bool IsMakingLevels;

    /// <summary>Play leads straight into the chosen level.</summary>
    public static bool CanSelectLevel = true;

    /// <summary>Lets the board be seen behind the controls.</summary>
    private static readonly GuiSkin Clear = GuiSkin.Default with { Window = Color.Clear };

    private static readonly Color Shade = Color.Parse("#35143f66");

    private EditorScreen screen = EditorScreen.Panel;

    /// <summary>The window that is open.</summary>
    public EditorScreen Screen => screen;

    /// <summary>The main panel is open, and nothing is asked.</summary>
    internal bool IsPanelOpen => screen == EditorScreen.Panel && question is null && isUnlocked;

    protected override void OnCreate()
    {
        isTapToFireOn = Settings.GetInt(PowerUse.TapToFireKey) != 0;
        DeviceScreen.Window.Widen(true);
        SetUpBoard();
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

    /// <summary>Called by the layer beside this component.</summary>
    public void OnGui()
    {
        if (!isUnlocked)
        {
            Gui.Window(0, DialogArea, "Old Level Editor Detected !  \n Please update level editor to latest version. :)", UnlockWindow);
            return;
        }

        Gui.Skin = Clear;
        Gui.Window((int)screen + 1, WholeScreen, "", Windows[screen]);
        if (question is { } asked)
        {
            Cover(Shade);
            Gui.Skin = GuiSkin.Default;
            Gui.Window(0, DialogArea, "", () => Ask(asked));
        }

        if (IsShut) Cover(Color.Clear);
    }

    /// <summary>What lies below must not take the clicks.</summary>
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
        [EditorScreen.Rings] = RingWindow,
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

    /// <summary>Closes the open window for another one. What it needs to be seen of the board follows from it.</summary>
    public void Open(EditorScreen next)
    {
        screen = next;
        ShowBoard();
        Shut();
    }

    internal const float ShutTime = 0.3f;

    private float shutUntil;

    /// <summary>Something else lies below the pointer now, and the second click of a double-click is not for it.</summary>
    internal bool IsShut => Clock.Real < shutUntil;

    internal void Shut() => shutUntil = Clock.Real + ShutTime;

    // ---- Controls ----

    /// <summary>By number; the first stands for none.</summary>
    internal static readonly string[] SweetNames = ["", "Blue", "Orange", "Chocolate", "Yellow", "Green", "Red", "Pink"];

    private static void Label(float x, float y, float width, string text) => Gui.Label(new GuiArea(x, y, width, 20), text);

    private static bool Press(float x, float y, float width, string text, float height = 20) => Gui.Button(new GuiArea(x, y, width, height), text);

    private static void Picture(float x, float y, string name, float width = 20, float height = 20) => Gui.Picture(new GuiArea(x, y, width, height), name);

    /// <returns>Whether the text has just been changed.</returns>
    private static bool Field(float x, float y, float width, ref string text, int most)
    {
        // What a file has stays whole, also where nobody could type so much.
        var typed = Gui.TextField(new GuiArea(x, y, width, 20), text, Math.Max(most, text.Length));
        if (typed == text) return false;
        text = typed;
        return true;
    }

    private static bool Field(float x, float y, float width, List<string> texts, int i, int most)
    {
        var text = texts[i];
        if (!Field(x, y, width, ref text, most)) return false;
        texts[i] = text;
        return true;
    }

    /// <returns>The new state.</returns>
    private static bool Toggle(float x, float y, float width, ref bool isOn, string text) => isOn = Gui.Toggle(new GuiArea(x, y, width, 20), isOn, text);

    private static bool Toggle(float x, float y, float width, List<bool> flags, int i, string text, string picture = "") =>
        flags[i] = Gui.Toggle(new GuiArea(x, y, width, 20), flags[i], text, picture);

    /// <summary>One of several: a click on it chooses it, and only another one ends that.</summary>
    /// <returns>Whether it has just been chosen.</returns>
    private static bool Choice(float x, float y, float width, bool isChosen, string text) =>
        Gui.Toggle(new GuiArea(x, y, width, 20), isChosen, text) && !isChosen;

    private static void Scroll(GuiArea view, Vector2 size, ref Vector2 offset, Action content)
    {
        offset = Gui.BeginScroll(view, offset, size);
        content();
        Gui.EndScroll();
    }
}
