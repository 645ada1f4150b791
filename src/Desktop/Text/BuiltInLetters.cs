namespace Pelloria.Desktop;

/// <summary>
/// The game's own letters, with their strokes and distances. All lengths are in units of the file from which
/// <see cref="BuiltInLetterFile"/> reads them.
/// </summary>
internal sealed class BuiltInLetters
{
    /// <summary>Letters and parts by their names in the file.</summary>
    private readonly Dictionary<string, BuiltInLetter> byName = new(StringComparer.Ordinal);

    /// <summary>Letters alone, by the numbers under which texts know them.</summary>
    private readonly List<BuiltInLetter> byNumber = [];
    private readonly Dictionary<char, ushort> numbers = [];

    /// <summary>What is added to the advance between two letters.</summary>
    private readonly Dictionary<(char, char), float> kerns = [];

    internal BuiltInLetter this[ushort number] => byNumber[number];

    internal bool TryFind(char letter, out ushort number) => numbers.TryGetValue(letter, out number);

    /// <summary>A letter, or a part such as "@acute".</summary>
    internal BuiltInLetter? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>What is added to the advance between two letters.</summary>
    internal float KernBetween(BuiltInLetter left, BuiltInLetter right) =>
        kerns.GetValueOrDefault((left.KernsLike, right.KernsLike));

    // ---- For the file ----

    /// <param name="name">"@" and more, which no letter has.</param>
    internal void AddPart(string name, BuiltInLetter part) => byName[name] = part;

    internal void AddLetter(char character, BuiltInLetter letter)
    {
        // If the file has a letter twice, the first one counts.
        if (!numbers.TryAdd(character, (ushort)byNumber.Count))
            return;
        byNumber.Add(letter);
        byName[character.ToString()] = letter;
    }

    internal void SetKern(char left, char right, float amount) => kerns[(left, right)] = amount;
}
