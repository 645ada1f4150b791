using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// Base of tests that use the level editor as a designer does: they press its buttons by their texts, pick what is to
/// be painted by its number, and click on cells. Levels are kept in a folder of the test.
/// </summary>
public abstract class EditorTest : StageTest
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("pelloria-editor-").FullName;

    protected GameEditor Editor => Stage.FindFirst<GameEditor>()!;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    /// <param name="name">Of a level, like "12".</param>
    protected string FileOf(string name) => Path.Combine(Folder, $"Level-{name}.xml");

    /// <summary>Opens the editor with a level of the folder.</summary>
    protected GameEditor Open(string name)
    {
        LevelFiles.Folder = Folder;
        GameEditor.IsMakingLevels = true;
        EditedLevel.SetNameOnly(name);
        Stage.View.Resize(960, 640);
        Templates.Load("Scenes/GameEditor")!.Spawn();
        // A second click of the one that has opened it would not count.
        Stage.Run(0.35f);
        return Editor;
    }

    /// <summary>A new stage, in which nothing of the last one is left.</summary>
    protected void BeginAnew()
    {
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test);
    }

    /// <summary>What a cell is made of: its tag is a <see cref="CellCode"/>.</summary>
    protected SceneObject GroundOf(int row, int column) => Editor.CellContainer.Require($"Block_{row}_{column}");

    /// <summary>What stands on a cell: its tag is a <see cref="LevelId"/>, 0 for any sweet.</summary>
    protected SceneObject ThingOn(int row, int column) => Editor.ThingContainer.Require($"Candy_{row}_{column}");

    /// <summary>Puts a thing on a cell without a click.</summary>
    /// <param name="id">One of <see cref="LevelId"/>.</param>
    protected void Place(int id, int row, int column) => ThingOn(row, column).Tag = $"{id}";

    /// <summary>Where a cell is clicked.</summary>
    protected Vector2 Cell(int row, int column) => Flat(GroundOf(row, column));

    private static Vector2 Flat(SceneObject item) => new(item.Position.X, item.Position.Y);

    /// <summary>Presses the control with this text in the open window, or in the question that lies over it.</summary>
    protected void Press(string text) => Press(Editor.Object, text);

    /// <param name="window">One beside the editor, such as the window that copies levels.</param>
    protected void Press(SceneObject window, string text) => Tap(PlaceOf(text, window));

    /// <summary>Where a control is clicked.</summary>
    protected Vector2 PlaceOf(string text, SceneObject? window = null)
    {
        // The upper left corner of a control is a little outside.
        var inside = new Vector2(0.05f, -0.05f);
        window ??= Editor.Object;
        if (window.Find("window-0") is { ActiveInTree: true } question)
            window = question;
        var control = FindShown(text, window);
        if (control == null)
            throw new InvalidOperationException(
                $"There is no \"{text}\" in {window.Name}: {string.Join(" | ", Texts(window))}"
            );
        return Flat(control) + inside;
    }

    private static SceneObject? FindShown(string text, SceneObject window) =>
        window
            .GetAllInChildren<TextView>()
            .FirstOrDefault(view => view.Text == text && view.Object.ActiveInTree)
            ?.Object;

    /// <summary>All texts that are shown, also those of questions and faults.</summary>
    protected static IEnumerable<string> Texts(SceneObject window) =>
        window.GetAllInChildren<TextView>().Where(view => view.Object.ActiveInTree).Select(view => view.Text);

    /// <summary>The editor has no message for the designer, which would wait for an "Ok".</summary>
    protected void AssertNothingIsSaid() => Assert.DoesNotContain("Ok", Texts(Editor.Object));

    /// <summary>Picks what is painted next, for which the palette may have to be scrolled.</summary>
    /// <param name="code">A <see cref="CellCode"/>, or in the window "Candy" a <see cref="LevelId"/>.</param>
    protected void Pick(int code)
    {
        var id = $"{code}";
        // The picture stands above its number, and the palette at the right edge of the window.
        var picture = new Vector2(0.3f, 0.3f);
        var palette = new Vector2(850, 350);
        for (var turns = 0; turns < 60; turns++)
        {
            Tap(Flat(FindShown(id, Editor.Object)!) + picture);
            if (Editor.SelectedId == code)
                return;
            Stage.Service<InputService>().Wheel(palette, -1);
            Stage.Run(0.1f);
        }

        throw new InvalidOperationException($"{id} can't be picked");
    }

    /// <summary>A click, and the time that it takes to see what has become of it.</summary>
    protected void Tap(Vector2 world)
    {
        Click(world);
        Stage.Run(0.35f);
    }

    /// <summary>A click, after which the next one may follow at once.</summary>
    protected void Click(Vector2 world)
    {
        var (input, pixel) = (Stage.Service<InputService>(), Stage.View.ToPixel(world));
        input.Press(1, pixel);
        Stage.Step();
        input.Release(1, pixel);
    }

    /// <summary>Saves level 1, which most of these tests open, and reads its file.</summary>
    protected XElement Saved()
    {
        Editor.Saver.Save();
        return XDocument.Load(FileOf("1")).Root!;
    }

    /// <summary>Lets the game read the saved level, as it would before a play.</summary>
    protected string ReadByGame()
    {
        BeginAnew();
        return LevelTrial.Dump(FileOf("1"));
    }

    /// <param name="path">Of an element, like "Orders/No".</param>
    /// <returns>"none" where the file has no such element.</returns>
    protected static string Value(XElement level, string path) =>
        path.Split('/').Aggregate((XElement?)level, (at, name) => at?.Element(name))?.Value ?? "none";

    /// <summary>Places the first cone of the level, a small one.</summary>
    protected void PlaceCone(int row, int column)
    {
        var cone = Editor.Level.Cones[0];
        Editor.Level.HasCones = true;
        cone.Row = $"{row}";
        cone.Column = $"{column}";
        cone.Shape = cone.Width = cone.Variation = "1";
    }
}
