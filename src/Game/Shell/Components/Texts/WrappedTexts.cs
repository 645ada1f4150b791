using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a text that others set while the game runs, in lines that are no wider than a width. For the text of a
/// template there is <see cref="WrappedText"/>.
/// </summary>
public sealed class WrappedTextSetter : TextWrapper
{
    /// <summary>In units of the scene; 0: one line.</summary>
    public float TextWrapWidth = 5;

    /// <param name="message">If it is empty, the text that is there stays.</param>
    public void WrapText(string message)
    {
        if (message.Length > 0)
            Object.Require<TextView>().Text = message;
        Wrap(TextWrapWidth, beginsWithBreak: false);
    }
}

/// <summary>Breaks the text that its template has into lines that are no wider than a width.</summary>
public sealed class WrappedText : TextWrapper
{
    /// <summary>In units of the scene; 0: one line.</summary>
    public float TextWrapWidth = 1;

    public void Wrap() => Wrap(TextWrapWidth, beginsWithBreak: true);
}
