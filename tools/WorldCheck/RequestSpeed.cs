using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.WorldCheck;

/// <summary>
/// Measures what requests to the world, which stands in for the cloud, cost the game. Its frames must not become
/// longer.
/// </summary>
internal static class RequestSpeed
{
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
            var isFirstQuick = TimeLimit.Check("added until the first picture", 10, () => SendFirst(folder));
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

    private static void SendFirst(string folder)
    {
        Online.Current.WorldFile = Path.Combine(folder, "world.db");
        Online.Send("first", services => services.Identity.Get());
    }

    /// <summary>Waits for the answer, which comes when the world has been made.</summary>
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
        // The first time code is still being compiled.
        SendMany();
        stage.Step();

        SendMany();
        // The measuring itself takes a moment, too.
        var timeOfNothing = TimeLimit.Measure(() => { });
        var isQuick = TimeLimit.Check(
            $"the layer's work in a frame, {AnswersInFrame} answers",
            mostMilliseconds + timeOfNothing,
            () => stage.Step()
        );
        return isQuick && answerCount == 2 * AnswersInFrame;

        void SendMany()
        {
            var key = new Row { ["ConstantName"] = "Life_Video_Count" };
            for (var i = 0; i < AnswersInFrame; i++)
                Online.Send("row", services => services.Tables.Load("PL_ConstantsData", key), _ => answerCount++);
            // The answers are there by then, and wait for the next frame.
            Thread.Sleep(200);
        }
    }
}
