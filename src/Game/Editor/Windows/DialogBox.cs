using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A box over the windows of the level editor, in which designers are asked or told something. The windows take no
/// clicks as long as it is open.
/// </summary>
internal sealed class DialogBox(DoubleClickGuard clicks)
{
    /// <summary>For answers after which nothing happens.</summary>
    internal static readonly Action DoNothing = () => { };

    private Question? question;

    private sealed record Question(string Text, (string Text, Action Do)[] Answers);

    internal bool IsOpen => question is not null;

    /// <param name="answers">The text of each button, and what it does. Three have room.</param>
    internal void Ask(string text, params (string Text, Action Do)[] answers) => question = new Question(text, answers);

    internal void ShowNotice(string text) => Ask(text, ("Ok", DoNothing));

    internal void ShowError(string text)
    {
        ShowNotice(text);
        Log.Error(text);
    }

    /// <summary>Shows texts one after the other, each until its "Ok", and then goes on.</summary>
    internal void ShowMessages(IReadOnlyList<string> texts, Action next)
    {
        if (texts.Count == 0)
            next();
        else
            Ask(texts[0], ("Ok", () => ShowMessages([.. texts.Skip(1)], next)));
    }

    internal void Draw()
    {
        const float lineHeight = 16,
            textMargin = 8,
            firstButton = 20,
            buttonWidth = 90,
            buttonGap = 5;
        if (question is not { } shown)
            return;
        var lines = shown.Text.Split('\n').Length;
        Gui.Label(new GuiArea(X: 15, Y: 12, Width: 290, lineHeight * lines + textMargin), shown.Text);

        foreach (var (i, answer) in shown.Answers.Index())
        {
            var x = firstButton + (buttonWidth + buttonGap) * i;
            if (Button(x, y: 85, answer.Text, buttonWidth, height: 40))
                Choose(answer.Do);
        }
    }

    private void Choose(Action answer)
    {
        // The answer may ask something else, so the box is closed before.
        question = null;
        clicks.Start();
        answer();
    }
}
