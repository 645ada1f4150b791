using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the player wait for the answer to what a <see cref="MailAccountScreen"/> has sent, and gives up after a while.
/// </summary>
public sealed class MailRequestWait : Component
{
    /// <summary>
    /// The window waits so many seconds longer than one request to the cloud may take. Only a letter may take longer
    /// still.
    /// </summary>
    private const float ExtraTimeout = 5;

    private enum Step
    {
        /// <summary>
        /// Nothing was sent yet, or the player was told that there is no connection. An answer that still comes counts.
        /// </summary>
        NotWaiting,

        /// <summary>The player can't use the game meanwhile.</summary>
        Waiting,

        /// <summary>An answer has been taken, or nobody wants one any more. What else comes is ignored.</summary>
        Answered,
    }

    private Step step;
    private Action? onTimeout;
    private bool takesLateAnswers;

    internal bool IsWaiting => step == Step.Waiting;

    /// <param name="onTimeout">Tells the player that there is no connection.</param>
    /// <param name="takesLateAnswers">An answer still counts after that.</param>
    internal void Begin(Action onTimeout, bool takesLateAnswers)
    {
        (this.onTimeout, this.takesLateAnswers) = (onTimeout, takesLateAnswers);
        CancelCalls(nameof(GiveUp));
        CallLater(nameof(GiveUp), CloudWait.CommonTimeout + ExtraTimeout);
        CloudWait.Instance.Begin(nameof(MailRequestWait));
        step = Step.Waiting;
    }

    /// <summary>Ends the wait, for an answer has come.</summary>
    /// <returns>
    /// Whether the answer counts. Only the first one does, and after the timeout only if late answers are taken.
    /// </returns>
    internal bool TryTakeAnswer()
    {
        var counts = step != Step.Answered;
        SetStep(Step.Answered);
        return counts;
    }

    private void GiveUp()
    {
        SetStep(takesLateAnswers ? Step.NotWaiting : Step.Answered);
        onTimeout?.Invoke();
    }

    /// <summary>The wait belongs to this window: nobody else would end it.</summary>
    protected override void OnDisable()
    {
        if (IsWaiting)
            SetStep(Step.NotWaiting);
    }

    /// <summary>Ends the wait, if the player still waits.</summary>
    private void SetStep(Step next)
    {
        var wasWaiting = IsWaiting;
        step = next;
        if (!wasWaiting)
            return;
        CancelCalls(nameof(GiveUp));
        CloudWait.Instance.End(nameof(MailRequestWait));
    }
}
