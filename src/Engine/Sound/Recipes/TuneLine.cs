namespace Pelloria.Engine;

/// <summary>What one instrument plays, as it is written.</summary>
/// <param name="instrument">Its name; empty for the voices above all instruments.</param>
/// <param name="number">Of the line in the file, for messages.</param>
internal sealed class TuneLine(string instrument, int number)
{
    internal string Instrument => instrument;

    internal int Number => number;

    /// <summary>Beats from one note to the next.</summary>
    internal float Step { get; set; } = 0.5f;

    internal float Volume { get; set; } = 1;

    /// <summary>Octaves by which all notes are raised.</summary>
    internal int Octave { get; set; }

    /// <summary>How long a note is played, as a share of its beats.</summary>
    internal float Hold { get; set; } = 1;

    /// <summary>One word for each step.</summary>
    internal List<string> Notes { get; } = [];

    /// <summary>What sounds at a step. At its end the line begins again. Only for a line that has notes.</summary>
    internal TuneWord WordAt(int step) => new(Notes[step % Notes.Count]);
}
