namespace Corvella.Cars;

/// <summary>
/// The timeline of the exploded view. From time 0 to 1, the owned parts move out, one group after another.
/// </summary>
public sealed class ExplodeAnimation
{
    public List<PartDefinition> partDefinitions { get; } = [];

    public bool hasParts => partDefinitions.Count > 0;

    public void Init(CarModel model)
    {
        List<IGrouping<int, CarModelPart>> groups =
        [
            .. model
                .parts.Where(static part => part.partInfo is { isOwned: true, suspendExploding: false })
                .GroupBy(static part => part.partInfo.explodeGroupIndex)
                .OrderByDescending(static group => group.Key),
        ];
        float count = groups.Count;
        partDefinitions.Clear();
        partDefinitions.AddRange(
            groups.Select((group, i) => new PartDefinition(i / count, (i + 1) / count, group.Key, [.. group]))
        );
    }

    public void SetTimeTo(float time)
    {
        foreach (PartDefinition group in partDefinitions)
        {
            float nTime = Math.Clamp((time - group.startTime) / (group.endTime - group.startTime), 0, 1);
            foreach (CarModelPart part in group.parts)
            {
                part.SetExplodeOffset(nTime);
            }
        }
    }

    /// <summary>
    /// The time that the slider moves to when the player lets go: each group is then either in or out. A little pull is
    /// enough for the next group in that direction.
    /// </summary>
    public float ClosestFullTime(float time, float changeDirection)
    {
        if (!hasParts)
        {
            return 0;
        }

        float steps = time * partDefinitions.Count;
        float passed = MathF.Floor(steps);
        float least = CarsDB.instance.explosionSettings.minValueWhenSwitch;
        float threshold = changeDirection < 0 ? 1 - least : least;
        return Math.Clamp((steps - passed > threshold ? passed + 1 : passed) / partDefinitions.Count, 0, 1);
    }

    /// <summary>The parts that move out together, from the start time to the end time.</summary>
    public sealed record PartDefinition(float startTime, float endTime, int sortingGroupIndex, CarModelPart[] parts);
}
