using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A field in which a number is typed. As long as it is empty, its last number counts.</summary>
internal sealed class NumberField(InputField input, int number)
{
    internal int Number { get; private set; } = number;

    internal string Typed => input.Text.Trim();

    internal void Show() => input.Text = TypedText.Text(Number);

    /// <returns>False if the number is too large. The field takes nothing but digits.</returns>
    internal bool TryRead()
    {
        if (Typed.Length == 0)
            return true;
        if (!int.TryParse(Typed, out var typedNumber))
            return false;
        Number = typedNumber;
        return true;
    }
}
