using Corvella.Engine;
using Corvella.Rooms;

namespace Corvella.Cars;

public sealed partial class CarsDB
{
    /// <summary>A car in the list of cars. Its folder contains everything else about it.</summary>
    public sealed class Car : Place
    {
        private CarsDB? cars;

        /// <summary>The background of the car's card.</summary>
        public Sprite? cardGround { get; init; }

        public override bool isOpen => cars?.IsOpen(this) ?? true;

        /// <summary>The car's scene; null while the car isn't loaded.</summary>
        public CarScene? sceneBehaviour => rootTransform?.Get<CarScene>();

        public void Init(CarsDB cars) => this.cars = cars;

        protected internal override IEnumerable<float> Build(Scene scene, string folder)
        {
            Host host = Host.Current;
            Task<(CarFiles Car, WorkshopKit Kit)> reading = Task.Run(() => Read(folder, host.Assets));

            // Without pictures, steps take no time, so this step waits until everything is read.
            while (Task.WaitAny([reading], host.HasPictures ? 0 : Timeout.Infinite) < 0)
            {
                yield return 0.3f;
            }

            if (reading.Exception?.InnerException is { } problem)
            {
                host.Log.Error($"The car {name} can't be loaded. {problem.Message}");
                yield break;
            }

            CarSceneBuilder builder = new(name, reading.Result.Car, reading.Result.Kit);
            CarModel model = builder.CreateCar();
            yield return 0.7f;

            scene.Add(builder.CreateScene(model));
        }

        private static (CarFiles, WorkshopKit) Read(string folder, AssetStore assets)
        {
            WorkshopKit kit = WorkshopKit.Read(assets);
            return (CarFiles.Read(folder, assets, kit), kit);
        }
    }
}
