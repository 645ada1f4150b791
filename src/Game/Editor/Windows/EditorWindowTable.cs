/*
 * Builds the lookup from window id to window object through which the level editor reaches its
 * windows. EditorWindows calls it once while it is being made itself, keeps the dictionary, and
 * from then on finds the open window by its OpenId. Each window is thus one object that lives on,
 * with its scroll offsets and other fields, while another is open. All of them receive the same
 * editor, and their base class fetches the level from it at each use, so opening another level
 * needs no new windows.
 */
namespace Pelloria.Game;

/// <summary>Makes all windows of the level editor.</summary>
internal static class EditorWindowTable
{
    /// <summary>
    /// An id that a button can lead to needs an entry here: EditorWindows.Open sets OpenId before
    /// it looks up the new window, so a missing entry throws KeyNotFoundException there and again
    /// when that window is to be drawn. The order of the entries has no effect, but an id listed
    /// twice would raise no error, since index initialisers overwrite and the last one wins. The
    /// two bosses share the class BossRocketWindow as separate objects, each told which attack
    /// window belongs to it.
    /// </summary>
    internal static Dictionary<EditorWindowId, EditorWindow> MakeAll(GameEditor editor) =>
        new()
        {
            [EditorWindowId.Panel] = new PanelWindow(editor),
            [EditorWindowId.Things] = new ThingWindow(editor),
            [EditorWindowId.Conveyors] = new BeltWindow(editor),
            [EditorWindowId.Objectives] = new ObjectiveWindow(editor),
            [EditorWindowId.Sticks] = new StickWindow(editor),
            [EditorWindowId.Mysteries] = new MysteryWindow(editor),
            [EditorWindowId.GiftBoxes] = new GiftBoxWindow(editor),
            [EditorWindowId.Spiders] = new SpiderWindow(editor),
            [EditorWindowId.Bugs] = new BugWindow(editor),
            [EditorWindowId.RocketBoxes] = new RocketBoxWindow(editor),
            [EditorWindowId.Extras] = new ExtraWindow(editor),
            [EditorWindowId.Source] = new SourceWindow(editor),
            [EditorWindowId.Birds] = new BirdWindow(editor),
            [EditorWindowId.Honeycombs] = new HoneycombWindow(editor),
            [EditorWindowId.FirstBoss] = new BossRocketWindow(editor, EditorWindowId.FirstBossAttacks),
            [EditorWindowId.Bosses] = new BossMenuWindow(editor),
            [EditorWindowId.SecondBoss] = new BossRocketWindow(editor, EditorWindowId.SecondBossAttacks),
            [EditorWindowId.Worms] = new WormWindow(editor),
            [EditorWindowId.IceBags] = new IceBagWindow(editor),
            [EditorWindowId.Cones] = new ConeWindow(editor),
            [EditorWindowId.IceCakes] = new IceCakeWindow(editor),
            [EditorWindowId.SlottedBombs] = new SlottedBombWindow(editor),
            [EditorWindowId.FirstBossAttacks] = new FirstBossAttackWindow(editor),
            [EditorWindowId.SecondBossAttacks] = new SecondBossAttackWindow(editor),
            [EditorWindowId.Counters] = new CounterWindow(editor),
            [EditorWindowId.IceCreamMachines] = new IceCreamMachineWindow(editor),
            [EditorWindowId.CandyBags] = new CandyBagWindow(editor),
            [EditorWindowId.JellyMonsters] = new JellyMonsterWindow(editor),
            [EditorWindowId.PositiveAreas] = new PositiveAreaWindow(editor),
            [EditorWindowId.BigWorms] = new BigWormWindow(editor),
            [EditorWindowId.BigBombs] = new BigBombWindow(editor),
            [EditorWindowId.PowerGenerators] = new PowerGeneratorWindow(editor),
            [EditorWindowId.DoughnutBoxes] = new DoughnutBoxWindow(editor),
            [EditorWindowId.Popsicles] = new PopsicleWindow(editor),
            [EditorWindowId.HiddenObjects] = new HiddenObjectWindow(editor),
            [EditorWindowId.RocketSquares] = new RocketSquareWindow(editor),
            [EditorWindowId.PartyPacks] = new PartyPackWindow(editor),
            [EditorWindowId.Global] = new GlobalWindow(editor),
            [EditorWindowId.FromTop] = new FromTopWindow(editor),
            [EditorWindowId.ColourGenerators] = new ColourGeneratorWindow(editor),
            [EditorWindowId.HoneyBees] = new HoneyBeeWindow(editor),
            [EditorWindowId.JamPlates] = new JamPlateWindow(editor),
            [EditorWindowId.ColourStages] = new ColourStageWindow(editor),
        };
}
