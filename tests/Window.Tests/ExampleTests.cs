using System.Runtime.CompilerServices;
using Corvella.Engine;
using Corvella.Window.Tests.Playing;
using SkiaSharp;

namespace Corvella.Window.Tests;

/// <summary>The example at the beginning of the engine's README.md.</summary>
[Collection(OwnWindow.Collection)]
public sealed class ExampleTests
{
    [Fact]
    public async Task The_example_on_the_engine_page_shows_a_picture_and_answers_a_press()
    {
        using Desktop desktop = new(1000, 1000);
        using TempFolder folder = new();
        OwnWindow.ShowOn(desktop);
        using (SKBitmap picture = new(60, 60))
        {
            picture.Erase(SKColors.White);
            File.WriteAllBytes(folder.PathOf("bird.png"), picture.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        }

        Task game = Task.Run(() => Play([folder.PathOf("bird.png")]));
        await Until(() => desktop.FindWindow("Bird") is { } window && ColorOf(window) == SKColors.White);
        nuint bird = desktop.FindWindow("Bird")!.Value;
        desktop.MovePointer(bird, 400, 400);
        desktop.PressButton(true);
        desktop.PressButton(false);
        await Until(() => ColorOf(bird) == new SKColor(0xFFFFC000));
        desktop.AskToClose(bird);
        await game;

        SKColor ColorOf(nuint window)
        {
            using SKBitmap seen = desktop.TakePicture(window, 500, 500);
            return seen.GetPixel(450, 450);
        }

        async Task Until(Func<bool> isSo)
        {
            for (int i = 0; i < 600 && !game.IsCompleted && !isSo(); i++)
            {
                await Task.Delay(50);
            }

            Assert.True(isSo());
        }
    }

    [Fact]
    public void The_engine_page_contains_the_example_as_it_is_tested_here()
    {
        string page = File.ReadAllText(Path.Combine(Source(), "../../src/Engine/README.md"));
        string program = page.Split("```")[1].Split("using Corvella.Engine;")[1];
        Assert.Contains(
            WithoutSpace(program),
            WithoutSpace(File.ReadAllText(Path.Combine(Source(), "ExampleTests.cs")))
        );

        static string WithoutSpace(string text) =>
            string.Concat(text.Where(static letter => !char.IsWhiteSpace(letter)));

        static string Source([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
    }

    private static void Play(string[] args)
    {
        using WindowHost host = new(new WindowSettings { Title = "Bird" }, new MemoryFolder(), new Log(), seed: 1);
        Image bird = new(new Sprite(PngPicture.Decode(File.ReadAllBytes(args[0]))!));
        Button button = new(() => bird.Color = Color.FromHex("FFC000"));
        host.Scenes.Persistent.Add(
            new SceneObject("View")
            {
                Components = [new Camera { Background = Color.White }],
                Children =
                [
                    Ui.Node("Canvas", new UiBox(), new Canvas(), Ui.Node("Bird", UiBox.Middle(600, 600), bird, button)),
                ],
            }
        );
        host.Run();
    }
}
