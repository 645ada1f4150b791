namespace Pelloria.Game;

/// <summary>What a colour bag is filled with: percentages by colour, enough for the moves from start to end.</summary>
public sealed class ColourMix(int fromMove, int toMove, List<float> percentages,
    int sweetsPerMove)
{
    public int FromMove = fromMove, ToMove = toMove;
    public List<float> Percentages = percentages;
    public int SweetsPerMove = sweetsPerMove;
}
