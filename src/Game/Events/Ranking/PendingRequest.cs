using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers that a request is on its way, so that it is not sent twice. An answer that takes too long counts as lost.
/// </summary>
/// <param name="timeout">Seconds after which another request may be sent.</param>
internal sealed class PendingRequest(double timeout)
{
    /// <summary>A time on <see cref="Stage.RealTime"/>; 0 if nothing is on its way.</summary>
    private double answerDue;

    public bool IsPending => Stage.Current.RealTime < answerDue;

    public void MarkSent() => answerDue = Stage.Current.RealTime + timeout;

    public void MarkAnswered() => answerDue = 0;
}
