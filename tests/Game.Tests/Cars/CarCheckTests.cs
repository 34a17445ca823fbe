using System.Text.RegularExpressions;
using Corvella.Cars;
using Corvella.Engine;

namespace Corvella.Game.Tests.Cars;

/// <summary>What the build reports for a copy of the first car with one change in its file.</summary>
public sealed class CarCheckTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly TempFolder folder = new();

    public void Dispose()
    {
        host.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void The_cars_of_the_game_have_no_faults() =>
        Assert.Empty(
            CarsDB.instance.carsList.SelectMany(car =>
                CarBuildCheck.Faults(car.name, host.Assets.PathOf(car.sceneName))
            )
        );

    [Theory]
    [InlineData("\"groupIndex\"", "\"isDefault\": true, \"groupIndex\"", "The car has no part to buy")]
    [InlineData("\"confirmEachSubpart\": true,", "", "old_engine is never removed")]
    [InlineData("\"name\": \"seat_rear\"", "\"name\": \"bench\"", "bench isn't in the model below seats")]
    [InlineData("\"name\": \"cockpit\"", "\"name\": \"seats\"", "seats is there twice")]
    [InlineData("\"cameraName\": \"cabin\"", "\"cameraName\": \"cab\"", "seats names no view by \"cab\"")]
    [InlineData("\\[\"wheels\"]", "[\"tyres\"]", "stands names no part by \"tyres\"")]
    [InlineData("Purchase\": \"rims\"", "Purchase\": \"hubs\"", "wheels names no variant group by \"hubs\"")]
    [InlineData("\"rubber\":", "\"gum\":", "The car names no material by \"rubber\"")]
    [InlineData("\"variantGroup\": \"rims\",", "", "wheel_front_left has 3 looks for the 0 variations")]
    [InlineData("\"offset\": \\[0, 0.8, 0],", "", "new_engine has a nut without a direction")]
    [InlineData(
        "\"roof\"], \"material\": \"paint\"",
        "\"roof\"], \"material\": \"wood\"",
        "shell_paint has no \"wood\" to spray"
    )]
    [InlineData("\"roof\"],", "\"roof\"], \"uvIndex\": \"UV1\",", "shell_paint has no second set")]
    [InlineData("\"fov\": 33", "\"fov\": 2", "shell_paint can't reach its share")]
    [InlineData("\"lookAt\": \\[0, 0.8, 0]", "\"lookAt\": [0, 5, 0]", "whole must look down")]
    [InlineData("\"thingToSay\"", "\"thingsToSay\"", "thingsToSay")]
    public void A_broken_car_is_refused_with_file_line_and_reason(string pattern, string broken, string reason)
    {
        string file = folder.PathOf("car.json");
        File.WriteAllText(
            file,
            Regex.Replace(File.ReadAllText(host.Assets.PathOf("cars/pipkin/car.json")), pattern, broken)
        );
        File.Copy(host.Assets.PathOf("cars/pipkin/car.model"), folder.PathOf("car.model"));

        string faults = string.Join('\n', CarBuildCheck.Faults("copy", folder.Path));

        Assert.Matches($@"{Regex.Escape(file)}\(\d+\): .*{Regex.Escape(reason)}", faults);
    }
}
