using System.Numerics;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Base of tests with templates: text files from which objects are made, with a line for each object, indented below
/// its parent, and one that begins with "+" for each component.
/// </summary>
public abstract class TemplateTest : ContentTest
{
    /// <summary>The game's palette has two colours here.</summary>
    protected TemplateTest() =>
        Write("art/palette.json", """{ "c": { "1": { "mid": "#1c86f2" }, "2": { "mid": "#ff7a14" } } }""");

    /// <summary>Writes a template, and makes an object from it.</summary>
    protected SceneObject Spawn(string text)
    {
        Write("templates/Test.tpl", text);
        return Templates.Load("Test")!.Spawn();
    }

    protected enum Mood
    {
        Calm,
        Wild,
    }

    /// <summary>A component with settings of all types that a template can set.</summary>
    protected sealed class Everything : Component
    {
        public int Count { get; set; }

        /// <summary>Templates set fields as well.</summary>
        public float speed = 1;

        public bool Loud { get; set; }

        public string Text { get; set; } = "";

        public Mood Mood { get; set; }

        public Vector2? Size { get; set; }

        public Color Color { get; set; }

        public List<int> Numbers { get; set; } = [];

        public Vector3[] Places { get; set; } = [];

        public SceneObject? Target { get; set; }

        public List<TextView> Labels { get; set; } = [];

        public Template? Other { get; set; }

        /// <summary>The object's name, Text and the name of Target, as they were when the component woke.</summary>
        public string AtCreation { get; private set; } = "not created";

        protected override void OnCreate() =>
            AtCreation = $"{Object.Name} {Text} {(Target == null ? "" : Target.Name)}";
    }
}
