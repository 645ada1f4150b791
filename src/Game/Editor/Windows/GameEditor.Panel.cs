using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The panel beside the board, from which all other windows are reached, and the windows about the editor itself.</summary>
public sealed partial class GameEditor
{
    /// <summary>What the panel's reset leaves as it is.</summary>
    private static readonly HashSet<string> KeptByReset =
    [
        nameof(HasHoneycombs), nameof(HasBigWorms), nameof(HasCagedBigWorms), nameof(HasBigBombs), nameof(BigBombRows), nameof(BigBombColumns), nameof(BigBombShapes), nameof(BigBombTargetColumns),
        nameof(HasJamSlices), nameof(HasPopsicles), nameof(HasGoodBugSurprises), nameof(StoneDirections), nameof(StoneDirectionChances), nameof(DollCount), nameof(FirstBossHealth),
        nameof(SecondBossHealth), nameof(Author), nameof(TopMonsters), nameof(TopMonsterCounts), nameof(TopMonsterIntervals), nameof(TopMonsterDelays), nameof(BottomMonsters),
        nameof(BottomMonsterCounts), nameof(BottomMonsterIntervals), nameof(BottomMonsterDelays), nameof(MonstersGoingUp), nameof(SpiderSurprises), nameof(SpiderSurpriseChances),
        nameof(TopSpiderCount), nameof(TopSpiderInterval), nameof(TopSpiderDelay), nameof(SurpriseCounts),
    ];

    private static readonly (float X, float Y, string Text, EditorScreen Screen)[] Extras =
    [
        (5, 5, "CounterObj", EditorScreen.Counters), (160, 5, "MysteryObj", EditorScreen.Mysteries), (315, 5, "Gift", EditorScreen.GiftBoxes),
        (315, 30, "Spide Object", EditorScreen.Spiders), (315, 55, "ColorRocket", EditorScreen.RocketBoxes), (5, 30, "Yogurt", EditorScreen.IceCreamMachines),
        (5, 55, "Candybag", EditorScreen.CandyBags), (5, 80, "MovingObj", EditorScreen.JellyMonsters), (5, 105, "PositiveArea", EditorScreen.PositiveAreas),
        (5, 130, "Big Worm", EditorScreen.BigWorms), (160, 130, "Big Bomb", EditorScreen.BigBombs), (315, 130, "ShapedHC", EditorScreen.Honeycombs),
        (315, 80, "PowerGenerator", EditorScreen.PowerGenerators), (160, 30, "Double Counter", EditorScreen.DoughnutBoxes), (160, 55, "Popsicle", EditorScreen.Popsicles),
        (160, 80, "HiddenObj", EditorScreen.HiddenObjects), (160, 105, "Square Match", EditorScreen.RocketSquares), (315, 105, "Gift Pack", EditorScreen.PartyPacks),
        (5, 155, "ColorGenerator", EditorScreen.ColourGenerators), (5, 180, "GingerMan", EditorScreen.Birds), (160, 180, "BugPos", EditorScreen.Bugs),
        (160, 155, "HoneyBee", EditorScreen.HoneyBees), (315, 155, "Jam Slice", EditorScreen.JamSlices),
    ];

    private bool isTapToFireOn, isNameEmptied;

    private void PanelWindow()
    {
        if (Press(10, 0, 60, "Pre")) Leave(() => GoTo(-1));
        if (Press(190, 2, 40, "Next")) Leave(() => GoTo(1));
        if (Press(10, 25, 60, "Reset")) Leave(ResetAll);
        Label(85, 2, 40, "Level:");
        NameField();
        Label(85, 25, 60, "Colors : ");
        Field(130, 25, 20, ref ColourCount, 3);
        if (Press(235, 25, 40, "Load")) Leave(LoadLevel);
        if (Press(280, 25, 43, Clock.Real < savedUntil ? "Saved" : "Save")) SaveOrAsk();
        if (Press(325, 25, 40, "Play")) AskForPlay();
        Label(235, 50, 100, HasMoveLimit ? "No of Moves : " : "Total Time : ");
        Field(325, 50, 35, ref MovesOrTime, 3);
        Stars(248, "1 Star", ref Star1Score);
        Stars(273, "2 Star", ref Star2Score);
        Stars(298, "3 Star", ref Star3Score);

        Navigate(75, "Level path", EditorScreen.Source);
        Navigate(97, "Sticks", EditorScreen.Sticks);
        Navigate(119, "Move candy", EditorScreen.Conveyors);
        Navigate(141, "Ice bags", EditorScreen.IceBags);
        Navigate(185, "Objectives", EditorScreen.Objectives);
        Navigate(210, "Candy", EditorScreen.Pieces);
        Navigate(235, "From Top", EditorScreen.FromTop);
        Navigate(260, "Extras", EditorScreen.Extras);

        if (Press(10, 50, 70, "Add Row") && RowsOnBoard < MostLines) AddRow();
        if (Press(85, 50, 70, "Add Col") && ColumnsOnBoard < MostLines) AddColumn();
        if (Press(10, 75, 70, "Del Row") && RowsOnBoard > 0) RemoveRow();
        if (Press(85, 75, 70, "Del Col") && ColumnsOnBoard > 0) RemoveColumn();
        Palette(new GuiArea(372, 2, 104, 242), EditorPictures.CellCodes, EditorWords.OfCell, EditorPictures.LookOfCell, ref cellScroll);
    }

    /// <summary>Shows the current number if there is no name, but not to someone who has just emptied the field to type another.</summary>
    private void NameField()
    {
        isNameEmptied &= EditedLevel.Name.Length == 0 && Object.GetAllBelow<InputField>().Any(field => field.IsFocused);
        var name = isNameEmptied ? "" : EditedLevel.NameOrNumber;
        if (!Field(120, 2, 65, ref name, 99)) return;
        EditedLevel.Rename(name);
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
        if (next == EditorScreen.Pieces) pickedId = "";
        Open(next);
    }

    /// <summary>To the neighbour of the level, in the same form.</summary>
    private void GoTo(int step)
    {
        var isNamed = EditedLevel.Name.Length > 0;
        var parts = EditedLevel.Name.Split('_');
        if (isNamed) EditedLevel.Rename(Text(Math.Max(parts[0].ToIntOrDefault(UserProfile.CurrentLevel) + step, 0)) + (parts.Length > 1 ? "_" + parts[1] : ""));
        UserProfile.SetCurrentLevel(Math.Max(UserProfile.CurrentLevel + step, isNamed ? 0 : 1));
        LoadLevel();
    }

    private void ResetAll()
    {
        Restore(name => !KeptByReset.Contains(name));
        (TargetScore, FirstBossAttackIntervals, SecondBossAttackIntervals, pickedId) = ("1000", "", "", "");
        (ReadsOwnFolder, LoadFault) = (true, "");
        GenerateGrid();
        // A level of that name may be there, and is another one now.
        NoteUnchanged(EditedLevel.NameOrNumber, null);
    }

    /// <summary>Plays the file that was saved last.</summary>
    private void Play()
    {
        var name = EditedLevel.NameOrNumber;
        var parts = name.Split('_', '-');
        EditedLevel.ChooseForm("");
        // "7_10-p2-s5-alt"
        if (name.Contains('-') && parts is [var number, var size, ['p', .. var part], ['s', .. var slot], ..])
        {
            EditedLevel.ChooseForm(EditedLevel.EventForm);
            EditedLevel.ChooseEvent(new EventLevelChoice(size, part, slot, parts.Length < 5 ? 0 : parts[4] == "upper" ? 1 : 2));
            name = number;
        }

        EditedLevel.Choose(name);
        GameStart.IsLevelWanted = true;
        Scenes.Load(GameStart.MainScene);
    }

    // ---- The way to all other windows ----

    private void ExtraWindow()
    {
        foreach (var (x, y, text, next) in Extras)
            if (Press(x, y, 150, text)) Open(next);
        if (Press(5, 295, 80, "Global")) Open(EditorScreen.Global);
        if (Press(395, 295, 80, "Menu")) OpenPanel();
    }

    private void Back(float x, float y, string text, EditorScreen to = EditorScreen.Extras)
    {
        if (Press(x, y, 80, text)) Open(to);
    }

    private void GlobalWindow()
    {
        Toggle(5, 5, 100, ref isTapToFireOn, "TapOnPower");
        if (Press(270, 295, 120, "Save Global")) Settings.SetInt(PowerUse.TapToFireKey, isTapToFireOn ? 1 : 0);
        Back(395, 295, "Back");
    }

    /// <summary>Where levels are read from.</summary>
    private void SourceWindow()
    {
        Label(5, 5, 200, "Path Of Levels : ");
        List<(string Text, string User)> places = [.. TestServer.Designers.Select(designer => (designer, designer)), ("Other", "Other"), ("Resource", BuiltIn), ("Local", "")];
        foreach (var (i, (text, user)) in places.Index())
            if (Choice(5, 30 + i * 20, 140, user.Length == 0 ? ReadsOwnFolder : !ReadsOwnFolder && SourceName == user, text))
                (ReadsOwnFolder, SourceName) = (user.Length == 0, user.Length == 0 ? SourceName : user);
        if (Press(150, 285, 80, "Reset")) ReadsOwnFolder = true;
        if (Press(250, 285, 80, "Menu")) OpenPanel();
    }
}
