/*
 * Draws three editor windows in which designers set how often colours come: for double counters,
 * for yogurt, and for the stages of a level. Each method draws its controls and takes their input
 * in the same pass, writing straight into the editor's own fields and lists, and shows the details
 * only while its main switch is on. The first two windows number colours from 1, as SweetNames
 * does, whereas the lists of a stage begin at 0.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How often each colour comes.</summary>
public sealed partial class GameEditor
{
    /// <summary>By number; the first stands for none.</summary>
    internal static readonly string[] SweetNames = ["", "Blue", "Orange", "Chocolate", "Yellow", "Green", "Red", "Pink"];

    private Vector2 stageScroll;

    private void DoubleCounterWindow()
    {
        if (Toggle(10, 5, 200, ref specifyColorToDisplayDC, "Candy Color Probability"))
            for (var colour = 1; colour < 8; colour++)
            {
                // A colour that is off shows no fields, but what they held is not cleared here.
                // Colour 3, for example, has its row at 5 + 25 * 3 = 80.
                if (!Toggle(10, 5 + 25 * colour, 85, ColorToDisplayDC, colour, SweetNames[colour])) continue;
                Field(100, 5 + 25 * colour, 50, ColorToDisplayProbDC, colour, 3);
                Field(180, 5 + 25 * colour, 50, ColorToDisplayCountDC, colour, 2);
            }

        Back(380, 280, "Menu");
    }

    private void YogurtWindow()
    {
        if (Toggle(0, 5, 160, ref specifyIceCreamToDisplay, "Yogurt Probability"))
        {
            for (var colour = 1; colour < 8; colour++)
                if (Toggle(0, 5 + 25 * colour, 85, IceCreamList, colour, SweetNames[colour])) Field(130, 5 + 25 * colour, 30, IceCreamProb, colour, 3);
            Label(10, 250, 140, "Generation interval:");
            Field(150, 250, 40, ref fillerCount, 100);
            Label(10, 280, 140, "Move To Columns:");
            Field(150, 280, 100, ref fillerCountColumn, 100);
        }

        Back(390, 295, "Back");
    }

    /// <summary>A row for each stage of the level: the move with which it ends, and the seven colours.</summary>
    private void ByMoveCandyColorProbability()
    {
        if (Toggle(20, 5, 250, ref ProbabilityByMove, "Candy Probability By Move"))
        {
            Label(150, 30, 75, "Interval");
            Field(235, 30, 25, ref lap, 2);
            // Stages end at this move, counted from the start.
            Label(10, 50, 50, "To move");
            for (var colour = 1; colour < 8; colour++) Picture(25 + 40 * colour, 50, $"Candy_{colour}");
            var stages = Math.Max(lap.TryParseInt(0), 0);
            // Has to come before the list is drawn, because the rows index both stage lists up to
            // stages - 1.
            DocumentReader.GrowColourStages(this, stages);
            Scroll(new GuiArea(0, 75, 350, 240), new Vector2(345, stages * 24), ref stageScroll, () =>
            {
                for (var stage = 0; stage < stages; stage++)
                {
                    Field(10, stage * 24, 25, byMoveInterval, stage, 2);
                    // Index 0 belongs to Candy_1: its field stands at 60, below the picture at 25
                    // + 40 * 1 = 65.
                    for (var colour = 0; colour < 7; colour++) Field(60 + 40 * colour, stage * 24, 25, ColorToDisplayProbByMove[stage], colour, 2);
                }
            });
        }

        Back(370, 10, "Back", EditorScreen.objectiveScreen);
    }
}
