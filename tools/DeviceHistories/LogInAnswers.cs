using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>Says in the window of a social login who logs in, and answers its questions truly.</summary>
internal static class LogInAnswers
{
    /// <param name="window">The window, just opened.</param>
    /// <param name="name">Who logs in.</param>
    /// <param name="face">The face that they tap; null if they type their name.</param>
    internal static void Give(LogInWindow window, string name, Person? face)
    {
        if (face is not null)
        {
            window.OnKnown(window.Object.Require($"Window/known/content/{face.Id}").Require<Button>());
        }
        else
        {
            window.Object.Require("Window/input-name").Require<InputField>().Text = name;
            window.OnGo();
        }

        // The last answer closes the window.
        while (window != null)
            AnswerQuestion(window, name);
    }

    private static void AnswerQuestion(LogInWindow window, string name)
    {
        var question = window.Object.Require("join");
        if (!question.ActiveSelf)
        {
            // The window says that a new road begins.
            window.OnBeginAnew();
            return;
        }

        // "Are you ...?"
        var text = question.Require("Window/txt-join").Require<TextView>().Text;
        if (text.Contains(name, StringComparison.Ordinal))
            window.OnMe();
        else
            window.OnNotMe();
    }
}
