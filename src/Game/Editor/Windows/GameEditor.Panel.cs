using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The panel beside the board, from which all other windows are reached, and the windows about the editor itself.</summary>
public sealed partial class GameEditor
{
    private const string EventLevels = "events";

    /// <summary>What the panel's reset leaves as it is.</summary>
    private static readonly HashSet<string> KeptByReset =
    [
        nameof(shapedHC), nameof(BigWormUsed), nameof(BigWormWithCage), nameof(bigBombUsed), nameof(bigBombX), nameof(bigBombY), nameof(bigBombShape), nameof(bigBombColumn),
        nameof(jamSliceObjUsed), nameof(iceCreamUsed), nameof(PosBugProb), nameof(dirForMegaBlast), nameof(dirForMegaBlastProb), nameof(spObjCount), nameof(bossHealthCount1),
        nameof(bossHealthCount2), nameof(author), nameof(topMovingObj), nameof(topMovingObjCount), nameof(topMovingObjInterval), nameof(topMovingObjAddMove), nameof(bottomMovingObj),
        nameof(bottomMovingObjCount), nameof(bottomMovingObjInterval), nameof(bottomMovingObjAddMove), nameof(onBoardReverseIds), nameof(spiderSurprise), nameof(spiderSurpriseProb),
        nameof(topSpiderCounter), nameof(topSpiderInterval), nameof(topSpiderAddMove), nameof(SurpriseCounts),
    ];

    private static readonly (float X, float Y, string Text, EditorScreen Screen)[] Extras =
    [
        (5, 5, "CounterObj", EditorScreen.counterScreen), (160, 5, "MysteryObj", EditorScreen.mysteryObjScreen), (315, 5, "Gift", EditorScreen.giftScreen),
        (315, 30, "Spide Object", EditorScreen.spiderScreen), (315, 55, "ColorRocket", EditorScreen.RocketScreen), (5, 30, "Yogurt", EditorScreen.yogurtScreen),
        (5, 55, "Candybag", EditorScreen.candybagScreen), (5, 80, "MovingObj", EditorScreen.movingObjScreen), (5, 105, "PositiveArea", EditorScreen.positiveAreaScreen),
        (5, 130, "Big Worm", EditorScreen.bigWormScreen), (160, 130, "Big Bomb", EditorScreen.BigBombScreen), (315, 130, "ShapedHC", EditorScreen.shapedHCScreen),
        (315, 80, "PowerGenerator", EditorScreen.PowerGeneratorScreen), (160, 30, "Double Counter", EditorScreen.doubleCounterScreen), (160, 55, "Popsicle", EditorScreen.IceCreamScreen),
        (160, 80, "HiddenObj", EditorScreen.HiddenObjScreen), (160, 105, "Square Match", EditorScreen.SquareMatchScreen), (315, 105, "Gift Pack", EditorScreen.GiftPackScreen),
        (5, 155, "ColorGenerator", EditorScreen.colorGeneratorScreen), (5, 180, "GingerMan", EditorScreen.princessScreen), (160, 180, "BugPos", EditorScreen.bugScreen),
        (160, 155, "HoneyBee", EditorScreen.honeyBeeScreen), (315, 155, "Jam Slice", EditorScreen.jamSliceObjScreen),
    ];

    private bool isTapOnPowerEnable, isNameEmptied;

    private void BlockWindow()
    {
        if (Press(10, 0, 60, "Pre")) Leave(() => GoTo(-1));
        if (Press(190, 2, 40, "Next")) Leave(() => GoTo(1));
        if (Press(10, 25, 60, "Reset")) Leave(ResetAll);
        Label(85, 2, 40, "Level:");
        NameField();
        Label(85, 25, 60, "Colors : ");
        Field(130, 25, 20, ref Colors, 3);
        if (Press(235, 25, 40, "Load")) Leave(LoadLevel);
        if (Press(280, 25, 43, Clock.Real < savedUntil ? "Saved" : "Save")) AskForContinue();
        if (Press(325, 25, 40, "Play")) AskForPlay();
        Label(235, 50, 100, moves ? "No of Moves : " : "Total Time : ");
        Field(325, 50, 35, ref moveORtime, 3);
        Stars(248, "1 Star", ref star1);
        Stars(273, "2 Star", ref star2);
        Stars(298, "3 Star", ref star3);

        Navigate(75, "Level path", EditorScreen.personScreen);
        Navigate(97, "Sticks", EditorScreen.stickScreen);
        Navigate(119, "Move candy", EditorScreen.moveCandyScreen);
        Navigate(141, "Ice bags", EditorScreen.diamondScreen);
        Navigate(185, "Objectives", EditorScreen.objectiveScreen);
        Navigate(210, "Candy", EditorScreen.candyScreen);
        Navigate(235, "From Top", EditorScreen.FromTopScreen);
        Navigate(260, "Extras", EditorScreen.extraScreen);

        if (Press(10, 50, 70, "Add Row") && CurrentAddedRow < MostLines) AddRow();
        if (Press(85, 50, 70, "Add Col") && CurrentAddedColumn < MostLines) AddColumn();
        if (Press(10, 75, 70, "Del Row") && CurrentAddedRow > 0) RemoveRow();
        if (Press(85, 75, 70, "Del Col") && CurrentAddedColumn > 0) RemoveColumn();
        Palette(new GuiArea(372, 2, 104, 242), EditorPictures.CellCodes, EditorWords.OfCell, EditorPictures.LookOfCell, ref blockScroll);
    }

    /// <summary>Shows the current number if there is no name, but not to someone who has just emptied the field to type another.</summary>
    private void NameField()
    {
        isNameEmptied &= UserProfile.LevelName.Length == 0 && Object.GetAllBelow<InputField>().Any(field => field.IsFocused);
        var name = isNameEmptied ? "" : CurrentName;
        if (!Field(120, 2, 65, ref name, 99)) return;
        UserProfile.LevelName = name;
        isNameEmptied = name.Length == 0;
    }

    private static void Stars(float y, string label, ref string score)
    {
        Label(363, y, 50, label);
        Field(405, y, 70, ref score, 10);
    }

    private void Navigate(float y, string text, EditorScreen next)
    {
        if (!Press(240, y, 100, text)) return;
        // Its palette is another one.
        if (next == EditorScreen.candyScreen) selectedObjectTag = "";
        Open(next);
    }

    /// <summary>To the neighbour of the level, in the same form.</summary>
    private void GoTo(int step)
    {
        var parts = UserProfile.LevelName.Split('_');
        if (UserProfile.LevelName.Length > 0) UserProfile.LevelName = Text(Math.Max(parts[0].TryParseInt(UserProfile.CurrentLevel) + step, 0)) + (parts.Length > 1 ? "_" + parts[1] : "");
        UserProfile.SetCurrentLevel(Math.Max(UserProfile.CurrentLevel + step, UserProfile.LevelName.Length > 0 ? 0 : 1));
        LoadLevel();
    }

    private void ResetAll()
    {
        Restore(name => !KeptByReset.Contains(name));
        (targetScore, bossAttackInterval1, bossAttackInterval2, selectedObjectTag) = ("1000", "", "", "");
        // A level of that name may be there, and is another one now.
        (localPath, loadFault, known, openName) = (true, "", null, CurrentName);
        GenerateGrid();
        untouched = Everything();
    }

    /// <summary>Plays the file that was saved last.</summary>
    private void Play()
    {
        var name = CurrentName;
        var parts = name.Split('_', '-');
        UserProfile.editorLevelType = "";
        // "7_10-p2-s5-alt"
        if (name.Contains('-') && parts is [var number, var size, ['p', .. var part], ['s', .. var slot], ..])
        {
            (UserProfile.editorLevelType, UserProfile.eventType, UserProfile.eventPart, UserProfile.eventSlot) = (EventLevels, size, part, slot);
            UserProfile.eventVersion = parts.Length < 5 ? 0 : parts[4] == "upper" ? 1 : 2;
            name = number;
        }

        SetName(name);
        GameStart.IsLevelWanted = true;
        Scenes.Load(GameStart.MainScene);
    }

    // ---- The way to all other windows ----

    private void ExtraWindow()
    {
        foreach (var (x, y, text, next) in Extras)
            if (Press(x, y, 150, text)) Open(next);
        if (Press(5, 295, 80, "Global")) Open(EditorScreen.globalScreen);
        if (Press(395, 295, 80, "Menu")) OpenPanel();
    }

    private void Back(float x, float y, string text, EditorScreen to = EditorScreen.extraScreen)
    {
        if (Press(x, y, 80, text)) Open(to);
    }

    private void GlobalWindow()
    {
        Toggle(5, 5, 100, ref isTapOnPowerEnable, "TapOnPower");
        if (Press(270, 295, 120, "Save Global")) Settings.SetInt(PowerUse.TapToFireKey, isTapOnPowerEnable ? 1 : 0);
        Back(395, 295, "Back");
    }

    /// <summary>Where levels are read from.</summary>
    private void personWindow()
    {
        Label(5, 5, 200, "Path Of Levels : ");
        List<(string Text, string User)> places = [.. TestServer.Designers.Select(designer => (designer, designer)), ("Other", "Other"), ("Resource", BuiltIn), ("Local", "")];
        foreach (var (i, (text, user)) in places.Index())
            if (Choice(5, 30 + i * 20, 140, user.Length == 0 ? localPath : !localPath && currentUser == user, text))
                (localPath, currentUser) = (user.Length == 0, user.Length == 0 ? currentUser : user);
        if (Press(150, 285, 80, "Reset")) localPath = true;
        if (Press(250, 285, 80, "Menu")) OpenPanel();
    }
}
