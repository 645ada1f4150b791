using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game.Tests.Editor;

/// <summary>Base of tests that work with the level editor: its scene, and a folder of its own for the levels.</summary>
public abstract class EditorTest : StageTest
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("pelloria-editor-").FullName;

    protected GameEditor Editor => Stage.FindFirst<GameEditor>()!;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    protected string FileOf(string name) => Path.Combine(Folder, $"Level-{name}.xml");

    /// <summary>Opens the editor with a level of the folder.</summary>
    protected GameEditor Open(string name)
    {
        GameEditor.LevelsFolder = Folder;
        GameEditor.IsMakingLevels = true;
        EditedLevel.Rename(name);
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

    protected Vector2 Cell(int row, int column) =>
        new(
            Editor.CellContainer.Require($"Block_{row}_{column}").Position.X,
            Editor.CellContainer.Require($"Block_{row}_{column}").Position.Y
        );

    /// <summary>Presses the control with this text in the open window, or in the question that lies over it.</summary>
    protected void Press(string text) => Press(Editor.Object, text);

    protected void Press(SceneObject tool, string text) => Tap(PlaceOf(text, tool));

    protected Vector2 PlaceOf(string text, SceneObject? tool = null)
    {
        tool ??= Editor.Object;
        if (tool.Find("window-0") is { ActiveInTree: true } question)
            tool = question;
        var rect = tool.GetAllBelow<TextView>()
            .FirstOrDefault(view => view.Text == text && view.Object.ActiveInTree)
            ?.Object
            ?? throw new InvalidOperationException(
                $"There is no \"{text}\" in {tool.Name}: {string.Join(" | ", Texts(tool))}"
            );
        return new Vector2(rect.Position.X, rect.Position.Y) + new Vector2(0.05f, -0.05f);
    }

    protected static IEnumerable<string> Texts(SceneObject tool) =>
        tool.GetAllBelow<TextView>().Where(view => view.Object.ActiveInTree).Select(view => view.Text);

    /// <summary>Picks an id, for which the palette may have to be scrolled.</summary>
    protected void Pick(string id)
    {
        for (var turns = 0; turns < 60; turns++)
        {
            var item = Editor
                .Object.GetAllBelow<TextView>()
                .First(view => view.Text == id && view.Object.ActiveInTree)
                .Object;
            Tap(new Vector2(item.Position.X, item.Position.Y) + new Vector2(0.3f, 0.3f));
            if (Editor.PickedId == id)
                return;
            Stage.Service<InputService>().Wheel(new Vector2(850, 350), -1);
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

    protected void Click(Vector2 world)
    {
        var (input, pixel) = (Stage.Service<InputService>(), Stage.View.ToPixel(world));
        input.Press(1, pixel);
        Stage.Step();
        input.Release(1, pixel);
    }
}
