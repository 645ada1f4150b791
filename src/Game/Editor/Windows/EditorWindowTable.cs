namespace Pelloria.Game;

/// <summary>Makes all windows of the level editor.</summary>
internal static class EditorWindowTable
{
    internal static Dictionary<EditorScreen, EditorWindow> MakeAll(GameEditor editor) =>
        new()
        {
            [EditorScreen.Panel] = new PanelWindow(editor),
            [EditorScreen.Pieces] = new PieceWindow(editor),
            [EditorScreen.Conveyors] = new BeltWindow(editor),
            [EditorScreen.Objectives] = new ObjectiveWindow(editor),
            [EditorScreen.Sticks] = new StickWindow(editor),
            [EditorScreen.Mysteries] = new MysteryWindow(editor),
            [EditorScreen.GiftBoxes] = new GiftBoxWindow(editor),
            [EditorScreen.Spiders] = new SpiderWindow(editor),
            [EditorScreen.Bugs] = new BugWindow(editor),
            [EditorScreen.RocketBoxes] = new RocketBoxWindow(editor),
            [EditorScreen.Extras] = new ExtraWindow(editor),
            [EditorScreen.Source] = new SourceWindow(editor),
            [EditorScreen.Birds] = new BirdWindow(editor),
            [EditorScreen.Honeycombs] = new HoneycombWindow(editor),
            [EditorScreen.FirstBoss] = new BossRocketWindow(editor, EditorScreen.FirstBossAttacks),
            [EditorScreen.Bosses] = new BossMenuWindow(editor),
            [EditorScreen.SecondBoss] = new BossRocketWindow(editor, EditorScreen.SecondBossAttacks),
            [EditorScreen.Worms] = new WormWindow(editor),
            [EditorScreen.IceBags] = new IceBagWindow(editor),
            [EditorScreen.Cones] = new ConeWindow(editor),
            [EditorScreen.IceCakes] = new IceCakeWindow(editor),
            [EditorScreen.BigBombRings] = new BigBombRingWindow(editor),
            [EditorScreen.FirstBossAttacks] = new FirstBossAttackWindow(editor),
            [EditorScreen.SecondBossAttacks] = new SecondBossAttackWindow(editor),
            [EditorScreen.Counters] = new CounterWindow(editor),
            [EditorScreen.IceCreamMachines] = new IceCreamMachineWindow(editor),
            [EditorScreen.CandyBags] = new CandyBagWindow(editor),
            [EditorScreen.JellyMonsters] = new JellyMonsterWindow(editor),
            [EditorScreen.PositiveAreas] = new PositiveAreaWindow(editor),
            [EditorScreen.BigWorms] = new BigWormWindow(editor),
            [EditorScreen.BigBombs] = new BigBombWindow(editor),
            [EditorScreen.PowerGenerators] = new PowerGeneratorWindow(editor),
            [EditorScreen.DoughnutBoxes] = new DoughnutBoxWindow(editor),
            [EditorScreen.Popsicles] = new PopsicleWindow(editor),
            [EditorScreen.HiddenObjects] = new HiddenObjectWindow(editor),
            [EditorScreen.RocketSquares] = new RocketSquareWindow(editor),
            [EditorScreen.PartyPacks] = new PartyPackWindow(editor),
            [EditorScreen.Global] = new GlobalWindow(editor),
            [EditorScreen.FromTop] = new FromTopWindow(editor),
            [EditorScreen.ColourGenerators] = new ColourGeneratorWindow(editor),
            [EditorScreen.HoneyBees] = new HoneyBeeWindow(editor),
            [EditorScreen.JamSlices] = new JamSliceWindow(editor),
            [EditorScreen.ColourStages] = new ColourStageWindow(editor),
        };
}
