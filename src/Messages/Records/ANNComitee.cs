using ProtoBuf;

namespace ProtoModels;

/// <summary>A committee of small neural networks.</summary>
[ProtoContract]
public sealed class ANNComitee
{
    [ProtoMember(1)]
    public List<ANNData>? networks { get; set; }

    [ProtoContract]
    public sealed class ANNData
    {
        [ProtoMember(1)]
        public List<ANNLayerData>? layers { get; set; }

        [ProtoMember(2)]
        public int inputNum { get; set; }

        [ProtoMember(3)]
        public int outputNum { get; set; }

        [ProtoMember(4)]
        public ANNTrainingParameters? trainingParams { get; set; }

        [ProtoMember(5)]
        public bool hasConverged { get; set; }

        [ProtoMember(6)]
        public string? name { get; set; }

        [ProtoMember(7)]
        public string? datasetFile { get; set; }

        [ProtoMember(8)]
        public double normalisationFactor { get; set; }

        [ProtoContract]
        public sealed class ANNLayerData
        {
            [ProtoMember(1)]
            public List<ANNNodeData>? nodes { get; set; }

            /// <summary>One node, with its weights.</summary>
            [ProtoContract]
            public sealed class ANNNodeData
            {
                [ProtoMember(1)]
                public List<double>? weights { get; set; }

                [ProtoMember(2)]
                public double biasWeight { get; set; }

                [ProtoMember(3)]
                public ANNNodeType nodeType { get; set; }

                /// <summary>The function that a node applies.</summary>
                public enum ANNNodeType
                {
                    Sigmoid = 0,
                    Linear = 1,
                    ReLU = 2,
                    Cubic = 3,
                    Quad = 4,
                    Tanh = 5,
                }
            }
        }

        /// <summary>How the network is trained.</summary>
        [ProtoContract]
        public sealed class ANNTrainingParameters
        {
            [ProtoMember(1)]
            public double momentumConstant { get; set; }

            [ProtoMember(2)]
            public double leakConstant { get; set; }

            [ProtoMember(3)]
            public double deltaStep { get; set; }

            [ProtoMember(4)]
            public float trainingSetPercentage { get; set; }
        }
    }
}
