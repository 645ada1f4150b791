namespace Pelloria.Engine;

/// <summary>
/// A particle effect from content/effects; the README there tells how the files are written. Nothing runs while it
/// plays: where a particle is follows from its number and the time since the start.
/// </summary>
public sealed class Effect
{
    public const string Folder = "effects";

    // Callers may still be carrying an effect about when its last particle has gone.
    private const float ReturnMargin = 2;

    /// <summary>What <see cref="Returns"/> is if the file doesn't say it.</summary>
    private const float NotGiven = 0;

    /// <summary>For <see cref="Returns"/>: whoever took the effect gives it back.</summary>
    internal const float ManualReturn = -1;

    private static readonly DataFiles<Effect> Files = new(Folder, static (name, lines, scope, faults) =>
        new Effect(name, lines, scope, faults)
    );

    private readonly List<Emitter> emitters = [];

    private Effect(string name, List<TemplateLine> lines, Placeholders scope, TemplateFaults faults)
    {
        Name = name;
        foreach (var line in lines)
            switch (line.FirstWord)
            {
                case "effect":
                    DataSettings.Apply(this, line, skip: 1, scope, faults);
                    break;
                case "emit":
                    var parent = ReadEmitter(line, parent: null, scope, faults);
                    foreach (var below in line.Children)
                        ReadChildEmitter(below, parent, scope, faults);
                    break;
                default:
                    faults.Add(line, $"\"{line.FirstWord}\" is not understood; expected \"effect\" or \"emit\"");
                    break;
            }

        End = FindEnd();
        if (Returns == NotGiven)
            Returns = float.IsFinite(End) ? End + ReturnMargin : ManualReturn;
    }

    private float FindEnd()
    {
        var end = 0f;
        foreach (var emitter in emitters)
            end = Math.Max(end, (emitter.Parent?.Duration() ?? 0) + emitter.Duration());
        return end;
    }

    public string Name { get; }

    /// <summary>
    /// Seconds after which a pooled instance goes back by itself, or <see cref="ManualReturn"/>, as endless effects
    /// have it.
    /// </summary>
    public float Returns { get; set; }

    /// <summary>When the last particle is gone; endless effects never are.</summary>
    public float End { get; }

    /// <summary>Names of all effects, families written out.</summary>
    public static IEnumerable<string> All => Files.Names;

    internal List<Emitter> Emitters => emitters;

    public static bool Exists(string name) => Files.Exists(name);

    /// <summary>None, and one line in the log, if there is no such effect.</summary>
    public static Effect? Load(string name) => Files.Load(name);

    /// <summary>Notes what is wrong in the effect files, pictures that do not exist too.</summary>
    internal static void Check(TemplateFaults faults)
    {
        Files.ClearCache();
        foreach (var name in Files.Names)
        {
            var effect = Files.Read(name, faults)!;
            foreach (var emitter in effect.emitters)
                foreach (var sprite in emitter.Sprite)
                    if (!PictureCatalog.Exists(sprite))
                        faults.Add(emitter.Line!, $"no picture \"{sprite}\"");
        }
    }

    /// <summary>Reads an emitter that sits on the particles of another one.</summary>
    private void ReadChildEmitter(TemplateLine line, Emitter parent, Placeholders scope, TemplateFaults faults)
    {
        if (line.FirstWord is "along" or "after")
            ReadEmitter(line, parent, scope, faults).AtParentsEnd = line.FirstWord == "after";
        else
            faults.Add(line, $"\"{line.FirstWord}\" is not understood below an emitter");
    }

    /// <summary>Reads an emitter, and adds it to the effect.</summary>
    private Emitter ReadEmitter(TemplateLine line, Emitter? parent, Placeholders scope, TemplateFaults faults)
    {
        var emitter = new Emitter
        {
            Parent = parent,
            Index = emitters.Count,
            Line = line,
        };
        DataSettings.Apply(emitter, line, skip: 1, scope, faults);
        if (emitter.Burst == 0 && emitter.Rate <= 0)
            emitter.Burst = 1;
        if (emitter.Sprite.Length == 0)
            faults.Add(line, "an emitter needs a sprite");
        if (emitter.Color.Length == 0)
            emitter.Color = [Color.White];
        emitters.Add(emitter);
        return emitter;
    }
}
