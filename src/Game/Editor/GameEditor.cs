using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The windows of the editor. One is open at a time.</summary>
public enum EditorScreen
{
    blockScreen,
    candyScreen,
    moveCandyScreen,
    objectiveScreen,
    stickScreen,
    mysteryObjScreen,
    giftScreen,
    spiderScreen,
    bugScreen,
    RocketScreen,
    extraScreen,
    personScreen,
    princessScreen,
    shapedHCScreen,
    bossScreen,
    MainBossScreen,
    boss2Screen,
    wormsScreen,
    diamondScreen,
    coneScreen,
    ringggScreen,
    newringggScreen,
    attackScreen,
    boss2AttackScreen,
    counterScreen,
    yogurtScreen,
    candybagScreen,
    movingObjScreen,
    positiveAreaScreen,
    bigWormScreen,
    BigBombScreen,
    PowerGeneratorScreen,
    doubleCounterScreen,
    IceCreamScreen,
    HiddenObjScreen,
    SquareMatchScreen,
    GiftPackScreen,
    globalScreen,
    FromTopScreen,
    colorGeneratorScreen,
    honeyBeeScreen,
    jamSliceObjScreen,
    ProbByMoveScreen,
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
    public static bool withCreator;

    /// <summary>Play leads straight into the chosen level.</summary>
    public static bool enableSortFlow = true;

    /// <summary>Lets the board be seen behind the controls.</summary>
    private static readonly GuiSkin Clear = GuiSkin.Default with { Window = Color.Clear };

    private static readonly Color Shade = Color.Parse("#35143f66");

    private EditorScreen screen = EditorScreen.blockScreen;

    /// <summary>The window that is open.</summary>
    public EditorScreen Screen => screen;

    /// <summary>The main panel is open, and nothing is asked.</summary>
    internal bool IsPanelOpen => screen == EditorScreen.blockScreen && question is null && isCreatorUpdated;

    protected override void OnCreate()
    {
        isTapOnPowerEnable = Settings.GetInt(PowerUse.TapToFireKey) != 0;
        DeviceScreen.SetWide?.Invoke(true);
        DeviceScreen.MayClose = MayClose;
        SetUpBoard();
        LoadLevel();
        Shut();
    }

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    protected override void OnDestroy()
    {
        Stage.Current.View.HalfHeight = usualHalfHeight;
        DeviceScreen.MayClose = null;
        DeviceScreen.SetWide?.Invoke(false);
    }

    /// <summary>Called by the layer beside this component.</summary>
    public void OnGUI()
    {
        if (!isCreatorUpdated)
        {
            Gui.Window(0, DialogArea, "Old Level Editor Detected !  \n Please update level editor to latest version. :)", UpdateCreator);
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
        [EditorScreen.blockScreen] = BlockWindow,
        [EditorScreen.candyScreen] = CandyWindow,
        [EditorScreen.moveCandyScreen] = MoveCandyWindow,
        [EditorScreen.objectiveScreen] = ObjectiveWindow,
        [EditorScreen.stickScreen] = StickWindow,
        [EditorScreen.mysteryObjScreen] = MysteryObjWindow,
        [EditorScreen.giftScreen] = GiftWindow,
        [EditorScreen.spiderScreen] = SpiderWindow,
        [EditorScreen.bugScreen] = BugWindow,
        [EditorScreen.RocketScreen] = ColorRocketWindow,
        [EditorScreen.extraScreen] = ExtraWindow,
        [EditorScreen.personScreen] = personWindow,
        [EditorScreen.princessScreen] = princessWindow,
        [EditorScreen.shapedHCScreen] = shapedHCWindow,
        [EditorScreen.bossScreen] = boss1Window,
        [EditorScreen.MainBossScreen] = MainBossWindow,
        [EditorScreen.boss2Screen] = boss2Window,
        [EditorScreen.wormsScreen] = WormsWindow,
        [EditorScreen.diamondScreen] = diamondWindow,
        [EditorScreen.coneScreen] = coneWindow,
        [EditorScreen.ringggScreen] = ringggWindow,
        [EditorScreen.newringggScreen] = newringggWindow,
        [EditorScreen.attackScreen] = BossAttackWindow,
        [EditorScreen.boss2AttackScreen] = Boss2AttackWindow,
        [EditorScreen.counterScreen] = CounterObjectWindow,
        [EditorScreen.yogurtScreen] = YogurtWindow,
        [EditorScreen.candybagScreen] = candyBagWindow,
        [EditorScreen.movingObjScreen] = MovingObjectWindow,
        [EditorScreen.positiveAreaScreen] = positiveAreaWindow,
        [EditorScreen.bigWormScreen] = bigWormWindow,
        [EditorScreen.BigBombScreen] = BigBombWindow,
        [EditorScreen.PowerGeneratorScreen] = PowerGenerateWindow,
        [EditorScreen.doubleCounterScreen] = DoubleCounterWindow,
        [EditorScreen.IceCreamScreen] = IceCreamWindow,
        [EditorScreen.HiddenObjScreen] = HiddenObjectWindow,
        [EditorScreen.SquareMatchScreen] = SquareMatchWindow,
        [EditorScreen.GiftPackScreen] = GiftPackWindow,
        [EditorScreen.globalScreen] = GlobalWindow,
        [EditorScreen.FromTopScreen] = FromTopWindow,
        [EditorScreen.colorGeneratorScreen] = ColorGeneratorWindow,
        [EditorScreen.honeyBeeScreen] = honeyBeeWindow,
        [EditorScreen.jamSliceObjScreen] = jamSliceWindow,
        [EditorScreen.ProbByMoveScreen] = ByMoveCandyColorProbability,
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
