using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Rooms;

namespace Corvella.Cars;

public sealed partial class CarModelInfo
{
    /// <summary>One choice among several variations, and the player's record of it.</summary>
    public sealed class VariantGroup
    {
        private RoomsBackend.RoomAccessor backendAccessor_ = null!;
        private RoomsBackend.VariantGroupAccessor? variantGroupModel_;

        /// <summary>Also that of its record in saved games.</summary>
        public string name { get; init; } = "";

        /// <summary>The view that it is chosen in.</summary>
        public string cameraName { get; init; } = "";

        /// <summary>For a paint: the material that the variations replace, all over the car.</summary>
        public string material { get; init; } = "";

        public List<Variation> variations { get; init; } = [];

        [JsonIgnore]
        public int selectedVariationIndex
        {
            get => record.variantGroup.selectedVariationIndex;
            set
            {
                record.variantGroup.selectedVariationIndex = value;
                record.Save();
            }
        }

        /// <summary>The first stands in for one that this version of the car doesn't have; the record stays as it is.</summary>
        public int shownVariationIndex => (uint)selectedVariationIndex < variations.Count ? selectedVariationIndex : 0;

        private RoomsBackend.VariantGroupAccessor record
        {
            get
            {
                if (variantGroupModel_ is not { needsToBeRenewed: false })
                {
                    variantGroupModel_ = backendAccessor_.CreateRenewedAccessor().GetVariantGroup(name);
                }

                return variantGroupModel_;
            }
        }

        public void Init(RoomsBackend.RoomAccessor roomAccessor) =>
            (backendAccessor_, variantGroupModel_) = (roomAccessor, null);

        /// <summary>One thing to choose, as its swatch shows it.</summary>
        public sealed class Variation
        {
            public string title { get; init; } = "";

            public Color uiSpriteColor { get; init; } = Color.White;

            /// <summary>For a paint: what takes the place of the group's material.</summary>
            public string material { get; init; } = "";
        }
    }
}
