using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the player wait for the answer to what a <see cref="MailAccountScreen"/> has sent, and gives up after a while.
/// </summary>
public sealed class MailRequestWait : Component
{
    /// <summary>So many seconds after the cloud should have given up.</summary>
    private const float ExtraTimeout = 5;

    private Action? onTimeout;

    /// <summary>An answer has been taken, or nobody wants one any more. What else comes is ignored.</summary>
    private bool isAnswered;

    /// <summary>The player can't use the game meanwhile.</summary>
    internal bool IsWaiting { get; private set; }

    internal void Begin(Action onTimeout)
    {
        this.onTimeout = onTimeout;
        isAnswered = false;
        CancelCalls(nameof(GiveUp));
        CallLater(nameof(GiveUp), CloudWait.UsualTimeout + ExtraTimeout);
        CloudWait.Instance.Begin(nameof(MailRequestWait));
        IsWaiting = true;
    }

    /// <summary>Ends the wait, for an answer has come.</summary>
    /// <returns>Whether the answer counts. Only the first one does, even if it comes after the timeout.</returns>
    internal bool TryTakeAnswer()
    {
        End();
        if (isAnswered)
            return false;
        isAnswered = true;
        return true;
    }

    internal void IgnoreLateAnswer() => isAnswered = true;

    private void GiveUp()
    {
        End();
        onTimeout?.Invoke();
    }

    private void End()
    {
        if (!IsWaiting)
            return;
        IsWaiting = false;
        CancelCalls(nameof(GiveUp));
        CloudWait.Instance.End(nameof(MailRequestWait));
    }

    // The wait belongs to this window: nobody else would end it.
    protected override void OnDisable() => End();
}
