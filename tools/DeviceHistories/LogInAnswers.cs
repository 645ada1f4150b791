using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Logs somebody in with the window of the friends' network: says who they are, and answers its questions truly.
/// </summary>
internal static class LogInAnswers
{
    /// <param name="window">The window, just opened. It is closed in the end.</param>
    /// <param name="name">Who logs in.</param>
    /// <param name="face">The face that they tap; null if they type their name.</param>
    internal static void Give(LogInWindow window, string name, Person? face)
    {
        if (face is not null)
            TapFace(window, face);
        else
            TypeName(window, name);

        const int mostQuestions = 3;
        for (var question = 1; IsOpen(window); question++)
        {
            if (question > mostQuestions)
                throw new InvalidOperationException($"the login window stays open for {name}");
            AnswerQuestion(window, name);
        }
    }

    private static void TapFace(LogInWindow window, Person face) =>
        window.OnKnown(window.Object.Require($"Window/known/content/{face.Id}").Require<Button>());

    private static void TypeName(LogInWindow window, string name)
    {
        window.Object.Require("Window/input-name").Require<InputField>().Text = name;
        window.OnGo();
    }

    /// <summary>The last answer closes the window, which destroys it: then it compares as null.</summary>
    private static bool IsOpen(LogInWindow window) => window != null;

    private static void AnswerQuestion(LogInWindow window, string name)
    {
        // Either this asks "Is that you?", and names somebody, or the window says that a new road begins.
        var question = window.Object.Require("join");
        if (!question.ActiveSelf)
        {
            window.OnBeginAnew();
            return;
        }

        var text = question.Require("Window/txt-join").Require<TextView>().Text;
        var isAboutThem = text.Contains(name, StringComparison.Ordinal);
        if (isAboutThem)
            window.OnMe();
        else
            window.OnNotMe();
    }
}
