namespace Pelloria.Engine;

/// <summary>Something wrong in a template, with its place.</summary>
public sealed record TemplateFault(string File, int Line, string Cause)
{
    public override string ToString() => $"{File}:{Line}: {Cause}";
}

/// <summary>Collects what is wrong while a template is read; the rest of it is still made.</summary>
internal sealed class TemplateFaults
{
    internal List<TemplateFault> All { get; } = [];

    internal void Add(string file, int line, string cause)
    {
        var fault = new TemplateFault(file, line, cause);
        // What stands below "repeat", or is used by several templates, is read more than once.
        if (!All.Contains(fault))
            All.Add(fault);
    }

    internal void Add(TemplateLine line, string cause) => Add(line.File, line.Number, cause);

    internal void WriteToLog()
    {
        foreach (var fault in All)
            Log.ErrorOnce(fault.ToString());
    }
}
