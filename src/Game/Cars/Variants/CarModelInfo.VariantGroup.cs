using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Rooms;

namespace Corvella.Cars;

public sealed partial class CarModelInfo
{
    /// <summary>A choice between several variations, and the one that the player has selected.</summary>
    public sealed class VariantGroup
    {
        private RoomsBackend.RoomAccessor backendAccessor_ = null!;
        private RoomsBackend.VariantGroupAccessor? variantGroupModel_;

        /// <summary>The group's name, also in saved games.</summary>
        public string name { get; init; } = "";

        /// <summary>The view in which the player chooses.</summary>
        public string cameraName { get; init; } = "";

        /// <summary>For a paint: the material that the variations replace on the whole car.</summary>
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

        /// <summary>
        /// The selected variation. If this version of the car doesn't have it, the first one is shown, but the
        /// selection stays saved.
        /// </summary>
        public int shownVariationIndex => (uint)selectedVariationIndex < variations.Count ? selectedVariationIndex : 0;

        private RoomsBackend.VariantGroupAccessor record
        {
            get
            {
                if (variantGroupModel_ is null or { needsToBeRenewed: true })
                {
                    variantGroupModel_ = backendAccessor_.CreateRenewedAccessor().GetVariantGroup(name);
                }

                return variantGroupModel_;
            }
        }

        public void Init(RoomsBackend.RoomAccessor roomAccessor)
        {
            backendAccessor_ = roomAccessor;
            variantGroupModel_ = null;
        }

        /// <summary>One of the variations, with the title and colour of its swatch.</summary>
        public sealed class Variation
        {
            public string title { get; init; } = "";

            public Color uiSpriteColor { get; init; } = Color.White;

            /// <summary>For a paint: the material that replaces the group's material.</summary>
            public string material { get; init; } = "";
        }
    }
}
