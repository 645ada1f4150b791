using Pelloria.Engine;
using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for what stands on cells: a palette of all these things, and how many hits or sweets
/// some of them need.
/// </summary>
internal sealed class ThingWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>
    /// What "Reset" gives back besides the things on the board: mostly the numbers of these things, and what enters
    /// from the top.
    /// </summary>
    private static readonly string[] ResetSettings =
    [
        nameof(EditorLevel.GoodBugInterval),
        nameof(EditorLevel.BadBugInterval),
        nameof(EditorLevel.SpiderInterval),
        nameof(EditorLevel.SpiderColumns),
        nameof(EditorLevel.ExtraMoves),
        nameof(EditorLevel.HoneyJarNeeds),
        nameof(EditorLevel.PretzelJarNeeds),
        nameof(EditorLevel.CounterStartCounts),
        nameof(EditorLevel.BigCounterStartCounts),
        nameof(EditorLevel.CupIntervals),
        nameof(EditorLevel.CupColumns),
        nameof(EditorLevel.LockKeyCounts),
        nameof(EditorLevel.SprayCounts),
        nameof(EditorLevel.IceBagCounts),
        nameof(EditorLevel.PartyPackHits),
        nameof(EditorLevel.PartyPackSpecials),
        nameof(EditorLevel.PowerBreakerSpecials),
        nameof(EditorLevel.HasThingsFromTop),
        nameof(EditorLevel.ThingsFromTop),
    ];

    private readonly Palette palette = new(PaletteIds.Things, ThingNames.Of, ThingPictures.InEditor);

    internal override bool ShowsBoard => true;

    internal override int ClickedLayer => EditorBoard.ThingLayer;

    internal override void Draw()
    {
        // Things of a colour have an id for each, from that of the first colour on. Designers see the red ones here,
        // which stand for all colours.
        const int red = 5;
        CountField(column: 0, LevelId.Locks + red, ref Level.LockKeyCounts);
        CountField(column: 1, LevelId.Counters + red, ref Level.CounterStartCounts);
        CountField(column: 2, LevelId.HoneyJars + red, ref Level.HoneyJarNeeds);
        CountField(column: 3, LevelId.PretzelJar, ref Level.PretzelJarNeeds);

        Editor.SelectedId = palette.Draw(new GuiArea(X: 240, Y: 25, Width: 236, Height: 255), Editor.SelectedId);
        if (Button(350, 285, "Reset"))
            Editor.SaveQuestions.OfferSaveThen(Reset);
        WindowButton(250, 285, "Menu", EditorWindowId.Panel);
    }

    /// <summary>
    /// A field behind the picture of a thing, with a number for each of its kind on the board: "5,3".
    /// </summary>
    private static void CountField(int column, int thing, ref string count)
    {
        const float top = 2,
            columnWidth = 65,
            pictureWidth = 23;
        var x = 2 + column * columnWidth;
        Picture(x, top, ThingForm.FindById(thing)!.PictureOf(thing));
        Field(x + pictureWidth, top, ref count, width: 30);
    }

    private void Reset()
    {
        Editor.Board.Painter.ClearThings();
        SettingReset.Reset(Level, ResetSettings);
    }

    internal override void OnCellClicked(SceneObject cell)
    {
        if (Editor.SelectedId is { } thing)
            BoardPainter.PaintThing(cell, Text(thing));
    }
}
