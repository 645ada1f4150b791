using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For those who look for an element of the interface: the scene "Elements" has one of each, and this writes below them
/// what each tells as it is used.
/// </summary>
public sealed class ElementsShow : Component
{
    private TextView said = null!;

    protected override void OnCreate() => said = Object.Require("said").Require<TextView>();

    private void OnButton(Button button) => said.Text = $"{button.Object.Name} was pressed";

    private void OnSwitch(bool on) => said.Text = on ? "Switched on" : "Switched off";

    private void OnSlide(float value) => said.Text = $"Slider at {value}";

    private void OnName(string name) => said.Text = $"Typing {name}";

    private void OnKind(int kind) => said.Text = $"Kind {kind}";

    private void OnNameEnd(string name) => said.Text = $"Hello {name}";

    private void OnScroll(Vector2 place) => said.Text = FormattableString.Invariant($"List at {place.Y:0.00}");
}
