namespace Pelloria.Engine;

/// <summary>Clips and states of a file in content/animations; the README there tells how they are written.</summary>
public sealed class AnimationFile
{
    public const string Folder = "animations";

    private static readonly DataFiles<AnimationFile> Files = new(Folder, static (name, lines, scope, faults) =>
        new AnimationFile(name, lines, scope, faults)
    );

    private readonly OrderedDictionary<string, MotionClip> clips = [];

    private AnimationFile(string name, List<TemplateLine> lines, Placeholders scope, TemplateFaults faults)
    {
        Name = name;
        foreach (var line in lines)
            ReadLine(line, scope, faults);
        if (States.Count == 0)
            MakeStates();
        CheckNames(faults);
        Triggers = [.. Transitions.Select(change => change.Trigger).OfType<string>()];
    }

    public string Name { get; }

    public IEnumerable<MotionClip> Clips => clips.Values;

    internal List<AnimatorState> States { get; } = [];

    internal List<StateTransition> AnyStateTransitions { get; } = [];

    private IEnumerable<StateTransition> Transitions =>
        States.SelectMany(state => state.Transitions).Concat(AnyStateTransitions);

    /// <summary>Names that some change of state waits for.</summary>
    internal HashSet<string> Triggers { get; }

    public static AnimationFile? Load(string name) => Files.Load(name);

    public static bool Exists(string name) => Files.Exists(name);

    /// <summary>Notes what is wrong in the animation files, pictures that do not exist too.</summary>
    internal static void Check(TemplateFaults faults)
    {
        Files.ClearCache();
        foreach (var name in Files.Names)
        {
            var file = Files.Read(name, faults)!;
            foreach (var sprite in file.FindSprites())
                if (sprite.Length > 0 && !PictureCatalog.Exists(sprite))
                    faults.Add($"{Folder}/{name}", line: 1, $"no picture \"{sprite}\"");
        }
    }

    /// <summary>All pictures that its clips show.</summary>
    private IEnumerable<string> FindSprites()
    {
        var tracks = Clips.SelectMany(clip => clip.Tracks).OfType<SpriteTrack>();
        return tracks.SelectMany(track => track.Sprites).Distinct();
    }

    public MotionClip? GetClip(string name) => clips.GetValueOrDefault(name);

    private void ReadLine(TemplateLine line, Placeholders scope, TemplateFaults faults)
    {
        switch (line.FirstWord)
        {
            case "clip":
                if (MotionClip.Read(line, scope, faults) is { } clip)
                    clips[clip.Name] = clip;
                break;
            case "state":
                if (AnimatorState.Read(line, scope, faults) is { } state)
                    States.Add(state);
                break;
            case "on":
                if (StateTransition.Read(line, scope, faults) is { } change)
                    AnyStateTransitions.Add(change);
                break;
            default:
                faults.Add(line, $"\"{line.FirstWord}\" is not understood; expected \"clip\", \"state\" or \"on\"");
                break;
        }
    }

    /// <summary>Notes states and clips that are named but do not exist.</summary>
    private void CheckNames(TemplateFaults faults)
    {
        foreach (var change in Transitions)
            if (FindState(change.To) is null)
                faults.Add(change.Line!, $"no state \"{change.To}\"");
        foreach (var state in States)
            if (state.Clip.Length > 0 && !clips.ContainsKey(state.Clip))
                faults.Add(state.Line!, $"no clip \"{state.Clip}\"");
    }

    /// <summary>
    /// A file may have clips alone. Then each of them is a state: the first one plays from the start, and each other
    /// one when the trigger of its name is set. A clip that loops goes on until another trigger; after any other the
    /// first one goes on.
    /// </summary>
    private void MakeStates()
    {
        foreach (var clip in clips.Values)
            States.Add(new AnimatorState { Name = clip.Name, Clip = clip.Name });

        foreach (var state in States.Skip(1))
        {
            AnyStateTransitions.Add(new StateTransition { To = state.Name, Trigger = state.Name });
            if (!clips[state.Clip].Loop)
                state.Transitions.Add(new StateTransition { To = States[0].Name });
        }
    }

    internal AnimatorState? FindState(string state)
    {
        foreach (var item in States)
            if (item.Name == state)
                return item;
        return null;
    }
}
