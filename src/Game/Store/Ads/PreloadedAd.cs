using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The next advertisement of one kind, which is loaded before it can be shown. Its owner decides when to request it.
/// </summary>
internal sealed class PreloadedAd(AdKind kind)
{
    private enum LoadState
    {
        NotRequested,

        /// <summary>The advertising service has not answered yet.</summary>
        Requested,

        /// <summary>The advertisement can be shown at once.</summary>
        Loaded,
    }

    private LoadState state;

    /// <summary>What the log of all requests calls this one.</summary>
    internal required string RequestName { get; init; }

    /// <summary>How crash reports begin the names of the values that say which advertisement was loaded last.</summary>
    internal required string CrashKey { get; init; }

    /// <summary>What crash reports note when the advertisement is loaded, and when it cannot be.</summary>
    internal required string LoadedNote { get; init; }

    internal required string FailedNote { get; init; }

    /// <summary>Sends the reason of a failure to the makers.</summary>
    internal required Action<AdLoad> ReportFailure { get; init; }

    /// <summary>
    /// Off: a request that has failed still counts as made, so that the service is not asked again and again.
    /// </summary>
    internal bool MayRetry { get; init; } = true;

    internal bool IsLoaded => state == LoadState.Loaded;

    /// <summary>None is loaded or on its way, so one may be requested.</summary>
    internal bool CanRequest => state == LoadState.NotRequested;

    /// <summary>
    /// Something on the device keeps advertisements away. None of this kind is asked for until the game is started
    /// anew.
    /// </summary>
    internal bool HasAdBlocker { get; private set; }

    /// <param name="answered">Gets the service's answer. Passes it to <see cref="HandleAnswer"/>, unless the
    /// advertisement is not wanted any more.</param>
    internal void Request(Action<Answer<AdLoad>> answered)
    {
        state = LoadState.Requested;
        // Asked now, as somebody else may play when the request is sent.
        var isPersonal = ConsentController.AllowsUseOfData;
        var unit = AdUnits.IdOf(kind);
        Online.Send(RequestName, services => services.Ads.Load(kind, unit, isPersonal), answered);
    }

    /// <returns>Whether the advertisement is loaded.</returns>
    internal bool HandleAnswer(Answer<AdLoad> answer)
    {
        if (answer is { IsDone: true, Value.IsReady: true })
        {
            MarkAsLoaded();
            // Some advertisements bring the game down, so crash reports say which one was loaded last.
            CrashNotes.SetFact(CrashKey + "_response_id", answer.Value.ResponseId);
            CrashNotes.SetFact(CrashKey + "_adapter", answer.Value.Adapter);
            CrashNotes.Add(LoadedNote);
            return true;
        }

        var failure = answer.Value ?? UnreachableService(answer.Outcome);
        HasAdBlocker |= IsByAdBlocker(failure);
        CrashNotes.Add(FailedNote);
        ReportFailure(failure);
        if (MayRetry)
            AllowNewRequest();
        return false;
    }

    private static AdLoad UnreachableService(Outcome outcome) =>
        new(IsReady: false, Domain: "network", (int)outcome, outcome.ToString());

    /// <summary>An ad blocker shows itself by this word in the service's answer.</summary>
    private static bool IsByAdBlocker(AdLoad failure) =>
        failure.Text.Contains("JavascriptEngine", StringComparison.Ordinal);

    internal void MarkAsLoaded() => state = LoadState.Loaded;

    /// <summary>Takes the loaded advertisement, to be shown now. It can't be shown a second time.</summary>
    /// <returns>False if none is loaded.</returns>
    internal bool TryTake()
    {
        if (!IsLoaded)
            return false;
        state = LoadState.NotRequested;
        return true;
    }

    /// <summary>The loaded advertisement is not wanted any more.</summary>
    internal void DiscardLoaded() => TryTake();

    /// <summary>The answer is not waited for any longer, and another request may be made.</summary>
    internal void AllowNewRequest()
    {
        if (state == LoadState.Requested)
            state = LoadState.NotRequested;
    }
}
