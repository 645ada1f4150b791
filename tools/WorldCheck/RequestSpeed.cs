using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.WorldCheck;

/// <summary>
/// Measures for how long the game stands still when it sends requests and gets their answers. The world on this machine
/// stands in for the cloud.
/// </summary>
internal static class RequestSpeed
{
    /// <summary>How many answers arrive at once, between two frames.</summary>
    private const int AnswersInFrame = 50;

    /// <returns>Whether all was quick enough.</returns>
    internal static bool Check()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-speed-").FullName;
        try
        {
            Templates.RegisterComponents(typeof(Gallery).Assembly);
            using var stage = new Stage(new StageOptions { DataFolder = folder });
            WarmUp();
            var isFirstQuick = TimeLimit.Check("added until the first picture", 10, () => SendFirstRequest(folder));
            var isWorldQuick = TimeLimit.Check("a new world, on the worker", 500, () => LoadTournaments(stage));
            var areAnswersQuick = CheckAnswers(stage);
            return isFirstQuick && isWorldQuick && areAnswersQuick;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Does what the game has done in any case before its first request.</summary>
    private static void WarmUp()
    {
        BuildSettings.Initialize();
        Settings.SetInt("warm", 1);
        RequestWarmUp.Begin().Wait();
    }

    /// <summary>
    /// The game may do this before it has drawn anything. The time that it takes is added to the player's wait for the
    /// first picture.
    /// </summary>
    private static void SendFirstRequest(string folder)
    {
        Online.Current.WorldFile = Path.Combine(folder, "world.db");
        Online.Send("first", services => services.Identity.Get());
    }

    /// <summary>Waits for an answer. The first one only comes when the world has been made, with all its rows.</summary>
    private static void LoadTournaments(Stage stage)
    {
        var isAnswered = false;
        Online.Send("speed", services => services.Tables.Scan("PL_Tournaments"), _ => isAnswered = true);
        while (!isAnswered)
        {
            Thread.Sleep(1);
            stage.Step(0.001f);
        }
    }

    /// <summary>Checks a frame in which many answers arrive at once.</summary>
    private static bool CheckAnswers(Stage stage)
    {
        const int mostMilliseconds = 2;
        var answerCount = 0;
        // The first frame with answers is not measured, as its code is still being compiled.
        SendMany();
        stage.Step();

        SendMany();
        var timeOfMeasuring = TimeLimit.Measure(() => { });
        var isQuick = TimeLimit.Check(
            $"the layer's work in a frame, {AnswersInFrame} answers",
            mostMilliseconds + timeOfMeasuring,
            () => stage.Step()
        );
        return isQuick && answerCount == 2 * AnswersInFrame;

        void SendMany()
        {
            var key = new Row { ["ConstantName"] = "Life_Video_Count" };
            for (var i = 0; i < AnswersInFrame; i++)
                Online.Send("row", services => services.Tables.Load("PL_ConstantsData", key), _ => answerCount++);
            // By then all answers have come. The game reads them in its next frame.
            Thread.Sleep(200);
        }
    }
}
