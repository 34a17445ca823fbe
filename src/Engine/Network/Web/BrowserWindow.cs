using System.Globalization;
using System.Text.Json;
using System.Threading.Channels;
using PuppeteerSharp;

namespace Corvella.Engine;

/// <summary>
/// A page as a bare window of an installed browser, which is started for it alone and driven over a pipe: no port is
/// open, and the browser ends by itself when the game dies. All work is done on other threads, in the order asked.
/// </summary>
internal sealed class BrowserWindow : WebView
{
    private static readonly TimeSpan LongestLaunch = TimeSpan.FromSeconds(30);

    private readonly Channel<Func<IPage, Task>> errands = Channel.CreateUnbounded<Func<IPage, Task>>();
    private readonly CancellationTokenSource end = new();
    private readonly Host host;
    private readonly Func<Rect, Rect> toDesktop;
    private Rect placedAt;
    private bool hasLeftEmptyPage;

    public BrowserWindow(Host host, string program, string address, Rect area, Func<Rect, Rect> toDesktop)
    {
        (this.host, this.toDesktop) = (host, toDesktop);
        Rect bounds = placedAt = toDesktop(area);
        GoTo(address);
        float scale = area.Width / bounds.Width;
        Life = Task.Run(() => Live(program, bounds, scale));
    }

    /// <summary>Ends when process and profile are gone.</summary>
    public Task Life { get; }

    public override void GoBack() => Ask(static page => page.EvaluateExpressionAsync("history.back()"));

    public override void BringToFront() => Ask(static page => page.BringToFrontAsync());

    public override void Place(Rect area)
    {
        if (toDesktop(area) is var bounds && bounds != placedAt)
        {
            MoveTo(placedAt = bounds);
        }
    }

    public override void Evaluate(string script, Action<string?> done) =>
        Ask(async page =>
        {
            // Not as a tag, which the page's own rules may forbid.
            JsonElement? result = await page.Client.SendAsync("Runtime.evaluate", new { expression = script });
            bool hasThrown = result?.TryGetProperty("exceptionDetails", out _) ?? false;
            Tell(() => done(hasThrown ? "the script has thrown an error" : null));
        });

    public override void Dispose() => _ = end.CancelAsync();

    protected override void GoTo(string address) =>
        Ask(page => page.Client.SendAsync("Page.navigate", new { url = address }, waitForCallback: false));

    private static LaunchOptions OptionsFor(string program, string profile, Rect bounds, float scale) =>
        new()
        {
            ExecutablePath = program,
            Pipe = true,
            Headless = false,
            DefaultViewport = null,
            UserDataDir = profile,
            Env = { ["TMPDIR"] = profile },

            // The library's own are those of a test robot: they switch off protections that a payment wants.
            IgnoreDefaultArgs = true,
            Args =
            [
                // The real address follows through the pipe: these words pass a shell, and anybody can read them.
                "--app=data:,",
                $"--user-data-dir=\"{profile}\"",
                $"--window-position={(int)bounds.Left},{(int)bounds.Bottom}",
                $"--window-size={(int)bounds.Width},{(int)bounds.Height}",
                // A browser rounds the desktop's scale in a way of its own, and its window would lie beside ours.
                string.Create(CultureInfo.InvariantCulture, $"--force-device-scale-factor={scale}"),
                "--incognito",
                "--no-first-run",
                "--no-default-browser-check",
                "--disable-background-networking",
                "--disable-component-update",
                "--disable-sync",
                "--disable-extensions",
                "--password-store=basic",
                "--use-mock-keychain",
                // As root a browser refuses to start with its sandbox; the second flag spares the bar that says so.
                .. Environment.IsPrivilegedProcess && OperatingSystem.IsLinux()
                    ? (string[])["--no-sandbox", "--test-type"]
                    : [],
            ],
        };

    /// <summary>
    /// The library waits for ever for a browser that ends at once. And one whose page is left while it starts must end
    /// before its window comes up: that would take the keyboard from whatever the player does by then.
    /// </summary>
    private async Task<IBrowser> Launch(LaunchOptions options)
    {
        Launcher launcher = new();
        Task<IBrowser> launch = launcher.LaunchAsync(options);
        try
        {
            return await launch.WaitAsync(LongestLaunch, end.Token);
        }
        catch (Exception error) when (error is TimeoutException or OperationCanceledException)
        {
            _ = launch.ContinueWith(static late => Kill(late.Result), TaskContinuationOptions.OnlyOnRanToCompletion);
            launcher.Process?.Process.Kill();
            throw;
        }
    }

    /// <summary>The window goes at once, and its helpers follow; there is nothing to save.</summary>
    private static async Task Kill(IBrowser browser)
    {
        browser.Process.Kill();
        await browser.Process.WaitForExitAsync();
        browser.Disconnect();
    }

    private void Ask(Func<IPage, Task> errand) => errands.Writer.TryWrite(errand);

    private void Tell(Action news) =>
        host.Post(() =>
        {
            if (!end.IsCancellationRequested)
            {
                news();
            }
        });

    private void MoveTo(Rect place) =>
        Ask(async page =>
        {
            JsonElement? window = await page.Client.SendAsync("Browser.getWindowForTarget");
            var bounds = new
            {
                left = (int)place.Left,
                top = (int)place.Bottom,
                width = (int)place.Width,
                height = (int)place.Height,
            };
            await page.Client.SendAsync(
                "Browser.setWindowBounds",
                new { windowId = window?.GetProperty("windowId").GetInt32(), bounds }
            );
        });

    private async Task Live(string program, Rect bounds, float scale)
    {
        try
        {
            using BrowserProfile profile = new();
            IBrowser browser = await Launch(OptionsFor(program, profile.Folder, bounds, scale));
            try
            {
                await Serve(browser, (await browser.PagesAsync())[0]);
            }
            finally
            {
                await Kill(browser);
            }
        }
        catch (OperationCanceledException)
        {
            // The page's usual end.
        }
        catch (Exception error)
        {
            Tell(() =>
            {
                host.Log.Warning($"{program} can't show the page: {error.Message}");
                Failed?.Invoke();
            });
        }
    }

    private async Task Serve(IBrowser browser, IPage page)
    {
        page.FrameNavigated += (_, navigated) => OnNavigated(navigated.Frame);
        page.Load += (_, _) => Tell(() => PageFinished?.Invoke(Address));
        page.Close += (_, _) => Tell(() => Closed?.Invoke());
        browser.TargetChanged += (_, changed) => ForgetEmptyPage(changed.Target);
        browser.Disconnected += (_, _) => Tell(() => Closed?.Invoke());
        await foreach (Func<IPage, Task> errand in errands.Reader.ReadAllAsync(end.Token))
        {
            try
            {
                await errand(page).WaitAsync(end.Token);
            }
            catch (PuppeteerException)
            {
                // The page has moved on or is closed, which is told by itself.
            }
        }
    }

    /// <summary>
    /// Else "Back" on the first page leads to the empty one that the browser began with. What the page itself tells comes
    /// too early for this: the browser doesn't count it as arrived yet.
    /// </summary>
    private void ForgetEmptyPage(ITarget arrived)
    {
        if (
            !hasLeftEmptyPage
            && arrived.Type == TargetType.Page
            && arrived.Url.StartsWith("http", StringComparison.Ordinal)
        )
        {
            hasLeftEmptyPage = true;
            Ask(static page => page.Client.SendAsync("Page.resetNavigationHistory"));
        }
    }

    private void OnNavigated(IFrame frame)
    {
        if (frame is { ParentFrame: null, Url: string address })
        {
            Tell(() =>
            {
                Address = address;
                PageStarted?.Invoke(address);
            });
        }
    }
}
