using Corvella.Engine;
using Corvella.Rooms;

namespace Corvella.Cars;

public sealed partial class CarsDB
{
    /// <summary>A car in the list of cars.</summary>
    public sealed class Car : Place
    {
        /// <summary>What <see cref="Task.WaitAny(Task[], int)"/> returns after the timeout.</summary>
        private const int TimedOut = -1;
        private const float ProgressWhileReading = 0.3f;
        private const float ProgressWithCar = 0.7f;

        private CarsDB? cars;

        /// <summary>The background of the car's card.</summary>
        public Sprite? cardGround { get; init; }

        public override bool isOpen => cars is null || cars.IsOpen(this);

        /// <summary>The car's scene; null while the car isn't loaded.</summary>
        public CarScene? sceneBehaviour => rootTransform?.Get<CarScene>();

        public void Init(CarsDB cars) => this.cars = cars;

        protected internal override IEnumerable<float> Build(Scene scene, string folder)
        {
            Host host = Host.Current;
            Task<(CarFiles Car, WorkshopKit Kit)> reading = Task.Run(() => Read(folder, host.Assets));

            // Another thread reads the files, while the game goes on. Without a window, this step waits for the files,
            // so that tests always take the same steps.
            int timeout = host.HasPictures ? 0 : Timeout.Infinite;
            while (Task.WaitAny([reading], timeout) == TimedOut)
            {
                yield return ProgressWhileReading;
            }

            if (reading.Exception?.InnerException is { } error)
            {
                host.Log.Error($"The car {name} can't be loaded. {error.Message}");
                yield break;
            }

            CarSceneBuilder builder = new(name, reading.Result.Car, reading.Result.Kit);
            CarModel model = builder.CreateCar();
            yield return ProgressWithCar;

            scene.Add(builder.CreateScene(model));
        }

        private static (CarFiles, WorkshopKit) Read(string folder, AssetStore assets)
        {
            WorkshopKit kit = WorkshopKit.Read(assets);
            return (CarFiles.Read(folder, assets, kit), kit);
        }
    }
}
