namespace Pelloria.Engine;

/// <summary>
/// Moves an object through the states of an animation file by triggers and switches. Triggers set while the object is
/// hidden wait until it is shown, when it begins in its first state again; a switched-off animator ignores them. A
/// trigger that no state knows runs the prepared tweens with that id.
/// </summary>
public sealed class StateAnimator : Component, IAnimated
{
    /// <summary>States that lead round in a circle by one switch must not hang the game.</summary>
    private const int MaxTransitionsPerStep = 8;

    private readonly AnimatorInputs inputs = new();
    private AnimationFile? file;
    private string animations = "";
    private StatePlayer? player;

    /// <summary>
    /// The state that <see cref="Play"/> asked for on a hidden object: it begins there when it is shown, and then
    /// clears this.
    /// </summary>
    private string? stateWhenShown;

    /// <summary>Name of the file in content/animations; empty for prepared tweens alone.</summary>
    [Names(NameOf.Animation)]
    public string Animations
    {
        get => animations;
        set
        {
            if (animations == value)
                return;
            animations = value;
            file = null;
            if (!IsActiveAndEnabled)
                return;
            Leave();
            EnterFirst();
        }
    }

    public float Speed { get; set; } = 1;

    private StatePlayer Player => player ??= new StatePlayer(Object);

    private AnimatorState? State => player?.State;

    /// <summary>Name of the present state; empty while hidden.</summary>
    public string CurrentState => State?.Name ?? "";

    /// <summary>Raised with the name of the state, once it has begun.</summary>
    public event Action<string>? StateEntered;

    public event Action<string>? StateLeft;

    private AnimationFile? File => file ??= animations.Length > 0 ? AnimationFile.Load(animations) : null;

    // ---- Showing and hiding ----

    protected override void OnEnable()
    {
        if (State is null)
            EnterFirst();
        Wake();
    }

    protected override void OnDisable()
    {
        // Switched off alone, it stands still; hidden, it will begin anew.
        if (!Object.ActiveInTree)
            Leave();
    }

    private void EnterFirst()
    {
        var asked = stateWhenShown;
        stateWhenShown = null;
        if (File is not { States.Count: > 0 } known)
            return;
        var first = asked is null ? null : known.FindState(asked);
        Enter(first ?? known.States[0]);
    }

    /// <summary>Forgets the present state, so that the next one is the first again.</summary>
    private void Leave()
    {
        player?.Stop();
        inputs.ClearTriggers();
    }

    // ---- What the game asks for ----

    public void SetTrigger(string name)
    {
        if (!Enabled)
            return;
        inputs.SetTrigger(name);
        Wake();
    }

    public void ResetTrigger(string name) => inputs.ResetTrigger(name);

    public void SetBool(string name, bool value)
    {
        inputs.SetSwitch(name, value);
        Wake();
    }

    /// <summary>Goes to a state at once, from its beginning; on a hidden object when it is shown.</summary>
    public void Play(string name)
    {
        if (!IsActiveAndEnabled)
            stateWhenShown = name;
        else if (File?.FindState(name) is { } next)
            Enter(next);
        else if (!Tween.RestartAll(Object, name))
            Log.WarnOnce($"The animator of {Object.Path} has no state \"{name}\"");
    }

    /// <summary>Runs the present state from its beginning.</summary>
    public void Restart()
    {
        if (State is not null)
            Enter(State);
    }

    // ---- From state to state ----

    private void Enter(AnimatorState next)
    {
        var last = State;
        Player.Start(next);
        if (last is not null)
            Listeners.Call(StateLeft, last.Name);
        Player.PlayClip(next.Clip.Length > 0 ? File!.GetClip(next.Clip) : null);
        Listeners.Call(StateEntered, next.Name);
        Wake();
    }

    /// <summary>
    /// Has <see cref="IAnimated.Advance"/> called in each step, until that says that nothing is left.
    /// </summary>
    private void Wake()
    {
        if (IsActiveAndEnabled)
            Stage.Current.Service<AnimationService>().Run(this);
    }

    bool IAnimated.Advance(float step)
    {
        RunTransitions();
        foreach (var trigger in inputs.TakeUnknownTriggers(File?.Triggers))
            PlayPreparedTweens(trigger);

        Player.Advance(step, Speed);
        // With nothing left to play it sleeps until something is set.
        return State is { } state && (Player.IsPlaying || state.Transitions.Exists(static change => change.AtEnd));
    }

    /// <summary>What a new state waits for may be set already, and lead on at once.</summary>
    private void RunTransitions()
    {
        var changes = 0;
        while (changes < MaxTransitionsPerStep && TryTransition())
            changes++;
    }

    /// <summary>Takes the first way that is open, those of the present state before those of any.</summary>
    private bool TryTransition()
    {
        if (State is null || File is null)
            return false;
        var next = FindTransition(State.Transitions) ?? FindTransition(File.AnyStateTransitions);
        if (next is null)
            return false;
        // A trigger causes only one change of state.
        if (next.Trigger is { } trigger)
            inputs.ResetTrigger(trigger);
        // A wrong name has been told of when the file was read.
        if (File.FindState(next.To) is not { } target)
            return false;
        Enter(target);
        return true;
    }

    private StateTransition? FindTransition(List<StateTransition> changes)
    {
        foreach (var change in changes)
        {
            var isOpen = change.Trigger is { } trigger ? inputs.IsSet(trigger) : Player.HasPlayedThrough;
            if (isOpen)
                return change;
        }

        return null;
    }

    private void PlayPreparedTweens(string trigger)
    {
        if (!Tween.RestartAll(Object, trigger))
            Log.WarnOnce($"Nothing answers the trigger \"{trigger}\" on {Object.Path}");
    }
}
