namespace Pelloria.Game;

/// <summary>What creatures and mysteries leave behind: a gift, a cover or a web.</summary>
public partial class GamePlay
{
    /// <summary>What good bugs, bad bugs and spiders leave behind.</summary>
    public List<int> posBugSurprise = [], negBugSurprise = [], spiderSurprise = [];

    public List<float> posBugSurpriseProb = [], negBugSurpriseProb = [], spiderSurpriseProb = [],
        posMysterySurpriseProb = [], negMysterySurpriseProb = [];
    public List<int> posMysterySurprise = [], negMysterySurprise = [];
    public float posMysteryProb, negMysteryProb;

    /// <summary>Puts what a creature or a mystery leaves behind onto its cell, drawn by the level's weights.</summary>
    /// <param name="type">"1" good bug, "0" bad bug, "2" spider, "4" mystery.</param>
    public void generateAsPerPro(BlockManager b, string type)
    {
    }
}
