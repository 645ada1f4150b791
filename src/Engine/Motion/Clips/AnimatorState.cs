namespace Pelloria.Engine;

/// <summary>
/// A state of a <see cref="StateAnimator"/>: what plays in it and where it leads. Animation files set the public
/// properties by their names.
/// </summary>
internal sealed class AnimatorState
{
    internal string Name { get; init; } = "";

    /// <summary>Where it stands in the file, for messages; none if the file has no states.</summary>
    internal TemplateLine? Line { get; private init; }

    /// <summary>Name of the clip that plays in it; empty if none does.</summary>
    public string Clip { get; set; } = "";

    /// <summary>How long a state without a clip lasts.</summary>
    public float Time { get; set; }

    internal List<StateTransition> Transitions { get; } = [];

    internal static AnimatorState? Read(TemplateLine line, Placeholders scope, TemplateFaults faults)
    {
        if (line.Words.Count < 2 || line.Words[1].Key is not null)
        {
            faults.Add(line, "a state needs a name");
            return null;
        }

        var state = new AnimatorState { Name = scope.Fill(line.Words[1].Value), Line = line };
        DataSettings.Apply(state, line, skip: 2, scope, faults);
        foreach (var below in line.Children)
            if (StateTransition.Read(below, scope, faults) is { } change)
                state.Transitions.Add(change);
        return state;
    }
}
