# Stars float up while the introductory level begins.
starfloat stretch
