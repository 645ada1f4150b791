using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows, above the form of <see cref="LogInWindow"/>, the question "Is that you?", or the notice that a new road
/// begins. <see cref="LoginQuestions"/> says which, and what an answer leads to.
/// </summary>
internal sealed class LoginQuestionPanels(SceneObject window)
{
    private readonly SceneObject question = window.Require("join");
    private readonly SceneObject newRoadNotice = window.Require("anew");

    /// <summary>What the buttons do: "Yes" and "No" below the latest question, and "Begin" below the notice.</summary>
    private Action? onYes,
        onNo,
        onBegin;

    internal bool IsOpen => question.ActiveSelf || newRoadNotice.ActiveSelf;

    internal void Close()
    {
        question.SetActive(false);
        newRoadNotice.SetActive(false);
    }

    // ---- The question ----

    internal void Ask(string picture, string text, Action ifYes, Action ifNo)
    {
        (onYes, onNo) = (ifYes, ifNo);
        question.Require("Window/img-face").Require<ImageView>().Sprite = picture;
        question.Require("Window/txt-join").Require<TextView>().Text = text;
        question.SetActive(true);
        ServiceWindow.PlayOpening(question);
    }

    /// <summary>The question stays open: the next one takes its place, or the whole window closes.</summary>
    internal void AnswerYes() => onYes?.Invoke();

    internal void AnswerNo()
    {
        question.SetActive(false);
        onNo?.Invoke();
    }

    // ---- The notice ----

    /// <param name="newcomer">Whose road begins.</param>
    /// <param name="begin">Called when they agree.</param>
    internal void WarnOfNewRoad(Person newcomer, Action begin)
    {
        onBegin = begin;
        newRoadNotice.Require("Window/img-face").Require<ImageView>().Sprite = newcomer.Picture;
        newRoadNotice.SetActive(true);
        // The usual text says that whoever played before comes back by a tap on their face. By e-mail they have none.
        if (!CurrentPlayer.HasSocialAccount)
            newRoadNotice.Require("Window/txt-anew").Require<TextView>().Text =
                LoginQuestionText.ForNewRoadAfterMailPlayer(newcomer);
        ServiceWindow.PlayOpening(newRoadNotice);
    }

    internal void BeginNewRoad() => onBegin?.Invoke();
}
