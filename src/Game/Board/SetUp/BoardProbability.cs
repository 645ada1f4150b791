namespace Pelloria.Game;

/// <summary>What a colour bag is filled with: percentages by colour, enough for the moves from start to end.</summary>
public sealed class BoardProbability(int startMoveIndex, int endMoveIndex, List<float> candyProbability,
    int averageCandyPerMove)
{
    public int startMoveIndex = startMoveIndex, endMoveIndex = endMoveIndex;
    public List<float> candyProbability = candyProbability;
    public int averageCandyPerMove = averageCandyPerMove;
}
