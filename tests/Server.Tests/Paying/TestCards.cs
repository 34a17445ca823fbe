namespace Corvella.Server.Tests;

/// <summary>The cards that tests pay with, named after what the sandbox does with them.</summary>
public static class TestCards
{
    public const string Good = "4242424242424242";
    public const string Declined = "4000000000000002";
    public const string WithPage = "4000000000003220";
    public const string ForSystemBrowser = "4000002500003155";
    public const string Unknown = "4012888888881881";

    public const string Code = "9753";

    public static readonly string[] All = [Good, Declined, WithPage, ForSystemBrowser, Unknown];
}
