using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Rooms;

namespace Corvella.Cars;

public sealed partial class CarModelInfo
{
    /// <summary>A choice between several variations, such as the paints of a car.</summary>
    public sealed class VariantGroup
    {
        private RoomsBackend.RoomAccessor backendAccessor_ = null!;
        private RoomsBackend.VariantGroupAccessor? variantGroupModel_;

        /// <summary>The group's name, also in saved games.</summary>
        public string name { get; init; } = "";

        /// <summary>The view in which the player chooses.</summary>
        public string cameraName { get; init; } = "";

        /// <summary>For paints: the material that they replace on the whole car.</summary>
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

        /// <summary>The selected variation. It is 0 if this version of the game doesn't have the saved one.</summary>
        public int shownVariationIndex
        {
            get
            {
                int selected = selectedVariationIndex;
                bool exists = selected >= 0 && selected < variations.Count;
                return exists ? selected : 0;
            }
        }

        /// <summary>The group's data in the current save, which can be replaced during the game.</summary>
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

        /// <summary>One of the variations, and its swatch.</summary>
        public sealed class Variation
        {
            public string title { get; init; } = "";

            public Color uiSpriteColor { get; init; } = Color.White;

            /// <summary>For a paint: the material that replaces the group's material.</summary>
            public string material { get; init; } = "";
        }
    }
}
