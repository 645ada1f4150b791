using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets developers try the elements of the interface. The scene "Elements" has one of each, and a line above them in
/// which this writes what has just been done with one.
/// </summary>
public sealed class ElementsDemo : Component
{
    private TextView report = null!;

    protected override void OnCreate() => report = Object.Require("said").Require<TextView>();

    // The scene names these methods.
    private void OnButton(Button button) => report.Text = $"{button.Object.Name} was pressed";

    private void OnSwitch(bool on) => report.Text = on ? "Switched on" : "Switched off";

    private void OnSlide(float value) => report.Text = $"Slider at {value}";

    private void OnName(string name) => report.Text = $"Typing {name}";

    private void OnKind(int kind) => report.Text = $"Kind {kind}";

    private void OnNameEnd(string name) => report.Text = $"Hello {name}";

    private void OnScroll(Vector2 place) => report.Text = FormattableString.Invariant($"List at {place.Y:0.00}");
}
